using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The police car of <see cref="CatchingCrooksEvent"/>. A click starts the emergency, if it still waits for its intro dialog.</summary>
public sealed class PoliceCar(
    CatchingCrooksEvent emergency, WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
    : RoadAgent(walkerProperties, timing, roadsGrid, islandId)
{
    public override bool IsClickable => true;

    public override void OnClicked() => emergency.StartIntroDialog();
}
