using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of everything that can stand on the grid of a main island, in the order in which lists show it.</summary>
public sealed class BuildingPropertiesList(IReadOnlyList<GridTileProperties> gridTiles)
    : IBuildingPropertiesList<BuildingProperties>, IGridTilePropertiesList, IPropertyGroup<BuildingPropertiesList>
{
    private readonly Dictionary<string, GridTileProperties> _byKey = gridTiles.ToDictionary(tile => tile.BaseKey);

    private readonly Dictionary<SurfaceType, IReadOnlyList<SceneryProperties>> _sceneries =
        gridTiles.OfType<SceneryProperties>().GroupBy(scenery => scenery.SurfaceType)
            .ToDictionary(group => group.Key, IReadOnlyList<SceneryProperties> (group) => [.. group]);

    public ExpansionSignProperties ExpansionSignProperties { get => field ??= gridTiles.OfType<ExpansionSignProperties>().Single(); }

    public ExpansionChestProperties ExpansionChestProperties { get => field ??= gridTiles.OfType<ExpansionChestProperties>().Single(); }

    public RoadProperties RoadProperties { get => field ??= gridTiles.OfType<RoadProperties>().Single(); }

    public IReadOnlyList<RareDecorationBuildingProperties> RareDecorationBuildingPropertiesList { get; } =
        [.. gridTiles.OfType<RareDecorationBuildingProperties>()];

    public IReadOnlyList<SceneryProperties> SceneryPropertiesList { get; } = [.. gridTiles.OfType<SceneryProperties>()];

    /// <summary>The game data of all objects that the maps of islands can place.</summary>
    public IReadOnlyList<IIslandSetupGridTileProperties> AllSpecialGridTileProperties { get; } =
        [.. gridTiles.OfType<IIslandSetupGridTileProperties>()];

    /// <summary>Reads the game data of all kinds of grid tiles. Each kind has a line here.</summary>
    public static BuildingPropertiesList Create(IPropertyDictionaryRoot root, Properties properties)
    {
        var (xpSources, multipliers) = (properties.BuildingXpSourcesProperties, properties.MultiplierProperties);
        List<GridTileProperties> gridTiles =
        [
            new CurrenciesTraderBuildingProperties(root.GetPropertyDictionary("currenciesTraderBuilding")),
            new ExpansionSignProperties(root.GetPropertyDictionary("buySign")),
            .. SceneryProperties.CreateAll(root),
            new RoadProperties(root.GetPropertyDictionary("road")),
            .. PortalBuildingProperties.CreateAll(root),
            .. CommercialBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. CommunityBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. DecorationBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. LandmarkBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. ResidentialBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. FriendBuildingProperties.CreateAll(root, xpSources, multipliers),
            .. RareDecorationBuildingProperties.CreateAll(root, xpSources, multipliers),
        ];
        // The chest comes last because it contains buildings as rewards.
        gridTiles.Add(new ExpansionChestProperties(root.GetPropertyDictionary("expansionChest"), new BuildingPropertiesList(gridTiles)));
        return new BuildingPropertiesList(gridTiles);
    }

    public IGridTileProperties? GetGridTileProperties(string baseKey) => _byKey.GetValueOrDefault(baseKey);

    public BuildingProperties? GetBuildingProperties(string baseKey) => GetGridTileProperties(baseKey) as BuildingProperties;

    /// <summary>Returns the same chest for all types, because the main islands have only one.</summary>
    public ExpansionChestProperties GetExpansionChestProperties(ExpansionChestType type) => ExpansionChestProperties;

    public bool TryGetSceneryProperties(SurfaceType surfaceType, [NotNullWhen(true)] out IReadOnlyList<SceneryProperties>? sceneryProperties) =>
        _sceneries.TryGetValue(surfaceType, out sceneryProperties);

    public IReadOnlyList<BuildingProperties> GetAllBuildingProperties(Func<BuildingProperties, bool> predicate) =>
        [.. gridTiles.OfType<BuildingProperties>().Where(predicate)];

    /// <summary>The buildings of the given types that are available in all the given ways.</summary>
    public IReadOnlyList<BuildingProperties> GetBuildings(
        BuildingAvailability availability, BuildingType types, Func<BuildingProperties, bool>? predicate = null) =>
        GetAllBuildingProperties(building =>
            building.Availability.Contains(availability) && types.Contains(building.BuildingType) && predicate?.Invoke(building) != false);
}
