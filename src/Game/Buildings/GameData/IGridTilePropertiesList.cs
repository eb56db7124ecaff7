using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Everything that can stand on the grid of the main islands, or of an event's.</summary>
public interface IGridTilePropertiesList
{
    ExpansionSignProperties ExpansionSignProperties { get; }

    RoadProperties RoadProperties { get; }

    IGridTileProperties? GetGridTileProperties(string baseKey);

    /// <summary>Null where land has no such chest.</summary>
    ExpansionChestProperties? GetExpansionChestProperties(ExpansionChestType type);

    /// <summary>The scenery that is made for exactly this surface.</summary>
    IReadOnlyList<SceneryProperties> GetSceneryProperties(SurfaceType surfaceType);
}
