using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A thief of <see cref="CatchingCrooksEvent"/>, who carries a stolen clock hand and is caught by a click.</summary>
public sealed class Robber(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    public event Action<Robber>? CaughtEvent;

    public bool IsCaught { get; private set; }

    public override bool IsClickable => !IsCaught;

    public override bool ShouldPlayRemoveAnimation => IsCaught;

    public override string InteractionLayerName => QVBGameConstants.CatchingCrooksObjectsLayer;

    public override void OnClicked()
    {
        if (IsCaught)
            return;
        IsCaught = true;
        FireClickableChangedEvent();
        CaughtEvent?.Invoke(this);
        Remove();
    }
}
