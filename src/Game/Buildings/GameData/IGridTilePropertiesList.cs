using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of everything that can stand on the grid of the main islands, or of an event island.</summary>
public interface IGridTilePropertiesList
{
    ExpansionSignProperties ExpansionSignProperties { get; }

    RoadProperties RoadProperties { get; }

    IGridTileProperties? GetGridTileProperties(string baseKey);

    /// <summary>Null if these islands have no chest of this type.</summary>
    ExpansionChestProperties? GetExpansionChestProperties(ExpansionChestType type);

    /// <summary>The scenery for exactly this surface type.</summary>
    IReadOnlyList<SceneryProperties> GetSceneryProperties(SurfaceType surfaceType);
}
