using System.Diagnostics.CodeAnalysis;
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
    bool TryGetSceneryProperties(SurfaceType surfaceType, [NotNullWhen(true)] out IReadOnlyList<SceneryProperties>? sceneryProperties);
}

public static class GridTilePropertiesListExtensions
{
    /// <summary>Returns the game data of an object that the maps of islands can place; null for all others.</summary>
    public static IIslandSetupGridTileProperties? GetSpecialGridTileProperties(this IGridTilePropertiesList list, string baseKey) =>
        list.GetGridTileProperties(baseKey) as IIslandSetupGridTileProperties;
}
