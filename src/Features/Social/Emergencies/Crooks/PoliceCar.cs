using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The police car of <see cref="CatchingCrooksEvent"/>. When the player clicks it, the constable says something.</summary>
public sealed class PoliceCar(
    CatchingCrooksEvent emergency, WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    public event Action? GreetedEvent;

    public override bool IsClickable => true;

    public override string InteractionLayerName => QVBGameConstants.CatchingCrooksObjectsLayer;

    /// <summary>Also starts the emergency, if it still waits for its intro dialog.</summary>
    public override void OnClicked()
    {
        emergency.StartIntroDialog();
        GreetedEvent?.Invoke();
    }
}
