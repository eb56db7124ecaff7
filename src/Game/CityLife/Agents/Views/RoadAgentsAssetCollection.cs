using System.Runtime.CompilerServices;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The animations of all types of walkers. All walkers of a type share them.</summary>
public sealed class RoadAgentsAssetCollection : AssetCollection<RoadAgentsAssetCollection, WalkerProperties, RoadAgentAssetSettings>
{
    // Weak, because each session loads its own game data.
    private static readonly ConditionalWeakTable<WalkerProperties, RoadAgentAssetSettings> Assets = [];

    protected override RoadAgentAssetSettings? FindAsset(WalkerProperties key) => Assets.GetValue(key, static walker => new(walker));
}
