using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Places the buildings that the map of an island contains, and places them again if a new version has changed the map.</summary>
public sealed class SpecialBuildingManager : IStorable
{
    private const string VersionKey = "Version";

    private readonly StorageDictionary _storage;
    private readonly IsometricGrid _isometricGrid;
    private readonly BuildingBuilder _buildingBuilder;
    private readonly GridObjectCollection _gridObjectCollection;
    private readonly IGridTilePropertiesList _propertiesList;
    private int _version;

    public SpecialBuildingManager(
        StorageDictionary storage, IsometricGrid isometricGrid, BuildingBuilder buildingBuilder, GridObjectCollection gridObjectCollection,
        IGridTilePropertiesList propertiesList)
    {
        _storage = storage;
        _isometricGrid = isometricGrid;
        _buildingBuilder = buildingBuilder;
        _gridObjectCollection = gridObjectCollection;
        _propertiesList = propertiesList;
        _version = storage.Get(VersionKey, -1);
    }

    /// <summary>
    /// Places the buildings. If one can't be placed, it returns to its old position, and the next start of the game tries again.
    /// </summary>
    public void PlaceBuildings(IslandSetup islandSetup)
    {
        if (_version >= islandSetup.BuildingsVersion)
            return;
        var oldBuildings = _gridObjectCollection.FindSpecialBuildings<IIslandSetupBuilding>();
        oldBuildings.ForEach(building => building.Destroy());
        var refused = islandSetup.SpecialBuildings.Where(building => !TryPlaceBuilding(building)).Select(building => building.BaseKey).ToList();
        foreach (var building in oldBuildings.Where(building => refused.Contains(building.Properties.BaseKey)))
            TryPlaceBuilding(new IslandSetupBuilding(building.Properties.BaseKey, building.Area.Index, building.IsFlipped));
        if (refused.Count == 0)
            _version = islandSetup.BuildingsVersion;
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(VersionKey, _version);
        return _storage;
    }

    private bool TryPlaceBuilding(IslandSetupBuilding building)
    {
        if (_propertiesList.GetSpecialGridTileProperties(building.BaseKey) is not { } properties)
            return true;
        // Scenery and signs make way. The expansion block then places its sign elsewhere.
        foreach (var gridObject in _isometricGrid.GetGridObjects(new GridArea(building.Index, properties.Size)))
        {
            if (gridObject is Scenery or ExpansionSign)
                gridObject.Destroy();
        }
        if (_isometricGrid.GetGridObject(building.Index) is { } occupant)
        {
            if (occupant.Properties.BaseKey == building.BaseKey)
                return true;
            Log.Error($"Tile with index {building.Index} is already occupied by {occupant}");
            return false;
        }
        if (_buildingBuilder.CreateAutoPlacedGridTile<IIslandSetupBuilding>(properties, building.Index) is not { } placed)
        {
            Log.Warning($"Could not build special building {building.BaseKey} at {building.Index}");
            return false;
        }
        placed.Flip(building.IsFlipped);
        return true;
    }
}
