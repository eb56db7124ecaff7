using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Constable Pause drives behind the gang and lets everybody go first. Whoever taps him hears what he thinks of it.</summary>
public sealed class PoliceCar(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    public event Action? GreetedEvent;

    public override bool IsClickable => true;

    public override string InteractionLayerName => Robber.Layer;

    public override void OnClicked() => GreetedEvent?.Invoke();
}
