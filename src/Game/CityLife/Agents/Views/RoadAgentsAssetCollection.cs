using System.Runtime.CompilerServices;

namespace Harborside.Game.CityLife;

/// <summary>The animations of all types of walkers. All walkers of a type share them.</summary>
public static class RoadAgentsAssetCollection
{
    // Weak, because each session loads its own game data.
    private static readonly ConditionalWeakTable<WalkerProperties, RoadAgentAssetSettings> Assets = [];

    public static RoadAgentAssetSettings GetAsset(WalkerProperties walker) => Assets.GetValue(walker, static walker => new(walker));
}
