namespace Harborside.Game.Buildings;

/// <summary>Everything that can stand on the grid of a main island, in the order in which lists show it.</summary>
public sealed class BuildingPropertiesList(IReadOnlyList<GridTileProperties> gridTiles) : IBuildingPropertiesList<BuildingProperties>
{
    private readonly Dictionary<string, GridTileProperties> _byKey = gridTiles.ToDictionary(tile => tile.BaseKey);

    public GridTileProperties? GetGridTileProperties(string baseKey) => _byKey.GetValueOrDefault(baseKey);

    public BuildingProperties? GetBuildingProperties(string baseKey) => GetGridTileProperties(baseKey) as BuildingProperties;

    /// <summary>The buildings that can be had in all these ways and whose type is among these.</summary>
    public IReadOnlyList<BuildingProperties> GetBuildings(
        BuildingAvailability availability, BuildingType types, Func<BuildingProperties, bool>? predicate = null) =>
    [
        .. gridTiles.OfType<BuildingProperties>().Where(building =>
            building.Availability.Contains(availability) && types.Contains(building.BuildingType) && predicate?.Invoke(building) != false),
    ];
}
