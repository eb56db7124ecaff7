using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>
/// Game data of everything that can stand on an event island: its own buildings and chests, and the roads, scenery and signs of the main
/// islands.
/// </summary>
public sealed class EventIslandBuildingPropertiesList : IBuildingPropertiesList<EventIslandBuildingProperties>, IGridTilePropertiesList
{
    private readonly BuildingPropertiesList _mainIslands;
    private readonly Dictionary<string, EventIslandBuildingProperties> _buildings;
    private readonly Dictionary<ExpansionChestType, ExpansionChestProperties> _chests = [];

    public EventIslandBuildingPropertiesList(IPropertyDictionaryRoot root, BuildingPropertiesList mainIslands)
    {
        _mainIslands = mainIslands;
        EventIslandBuildingProperties[] buildings =
        [
            .. root.GetPropertyDictionariesWithType("eventCommercial", node => new EventIslandCommercialBuildingProperties(node)),
            .. root.GetPropertyDictionariesWithType("eventCommunity", node => new EventIslandCommunityBuildingProperties(node)),
            .. root.GetPropertyDictionariesWithType("eventResidential", node => new EventIslandResidentialBuildingProperties(node)),
        ];
        _buildings = buildings.ToDictionary(building => building.BaseKey);
        WithMainIslands = new JoinedList(this);
        foreach (var chest in root.GetPropertyDictionariesWithType("expansionChest", node => new ExpansionChestProperties(node, WithMainIslands)))
        {
            if (!_chests.TryAdd(chest.ExpansionChestType, chest))
                Log.Error($"The event has two chests of type {chest.ExpansionChestType}. The first one stays.");
        }
    }

    /// <summary>This list together with the buildings of the main islands, which chests can contain, too.</summary>
    public IBuildingPropertiesList<IBuildingProperties> WithMainIslands { get; }

    public ExpansionSignProperties ExpansionSignProperties => _mainIslands.ExpansionSignProperties;

    public RoadProperties RoadProperties => _mainIslands.RoadProperties;

    public EventIslandBuildingProperties? GetBuildingProperties(string baseKey) => _buildings.GetValueOrDefault(baseKey);

    /// <summary>Finds a building of the event, or else one of the main islands.</summary>
    public IBuildingProperties? GetIBuildingProperties(string baseKey) =>
        GetBuildingProperties(baseKey) ?? (IBuildingProperties?)_mainIslands.GetBuildingProperties(baseKey);

    /// <inheritdoc cref="BuildingPropertiesListExtensions.GetAllBuildingProperties"/>
    public IReadOnlyList<IBuildingProperties> GetAllIBuildingProperties(IEnumerable<string> baseKeys) => WithMainIslands.GetAllBuildingProperties(baseKeys);

    public IGridTileProperties? GetGridTileProperties(string baseKey) =>
        GetBuildingProperties(baseKey)
        ?? _chests.Values.FirstOrDefault(chest => chest.BaseKey == baseKey)
        ?? (_mainIslands.GetGridTileProperties(baseKey) is var tile && IsShared(tile) ? tile : null);

    public ExpansionChestProperties? GetExpansionChestProperties(ExpansionChestType type) => _chests.GetValueOrDefault(type);

    public bool TryGetSceneryProperties(SurfaceType surfaceType, [NotNullWhen(true)] out IReadOnlyList<SceneryProperties>? sceneryProperties) =>
        _mainIslands.TryGetSceneryProperties(surfaceType, out sceneryProperties);

    private static bool IsShared(IGridTileProperties? tile) =>
        tile is World.ExpansionSignProperties or Buildings.RoadProperties or World.SceneryProperties;

    private sealed class JoinedList(EventIslandBuildingPropertiesList own) : IBuildingPropertiesList<IBuildingProperties>
    {
        public IBuildingProperties? GetBuildingProperties(string baseKey) => own.GetIBuildingProperties(baseKey);
    }
}
