using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _buildings = counters.Int("GlobalBuildingsBuilt");
    private readonly TrackedIntProperty _rareBuildings = counters.Int("NumberOfGoldBuildingsBuilt");

    private readonly Dictionary<BuildingType, TrackedIntProperty> _buildingsOfType = new()
    {
        [BuildingType.Commercial] = counters.Int("NumberOfCommercialBuildingsBuilt"),
        [BuildingType.Residential] = counters.Int("NumberOfResidentialBuildingsBuilt"),
        [BuildingType.Community] = counters.Int("NumberOfCommunityBuildingsBuilt"),
        [BuildingType.Landmark] = counters.Int("NumberOfLandmarkBuildingsBuilt"),
        [BuildingType.Decoration] = counters.Int("NumberOfDecorationBuildingsBuilt"),
        [BuildingType.Friend] = counters.Int("NumberOfFriendBuildingsBuilt"),
    };

    private readonly Dictionary<SurfaceType, TrackedIntProperty> _buildingsOnSurface = new()
    {
        [SurfaceType.Grass] = counters.Int("NumberOfBuildingsBuiltOnGrass"),
        [SurfaceType.Beach] = counters.Int("NumberOfBuildingsBuiltOnBeach"),
        [SurfaceType.Water] = counters.Int("NumberOfBuildingsBuiltOnWater"),
        [SurfaceType.Sand] = counters.Int("NumberOfBuildingsBuiltOnSand"),
        [SurfaceType.Rock] = counters.Int("NumberOfBuildingsBuiltOnRock"),
        [SurfaceType.Mud] = counters.Int("NumberOfBuildingsBuiltOnMud"),
        [SurfaceType.Snow] = counters.Int("NumberOfBuildingsBuiltOnSnow"),
    };

    private readonly TrackedIntProperty _upgrades = counters.Int("NumberOfUpgrades");
    private readonly TrackedIntProperty _level10Upgrades = counters.Int("NumberOfLevel10Upgrades");
    private readonly TrackedIntProperty _timesCollected = counters.Int("TimesCollected");
    private readonly TrackedIntProperty _roads = counters.Int("NumberOfRoadsBuilt");

    /// <summary>Decorations don't count.</summary>
    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuilt => _buildings;

    /// <inheritdoc cref="TotalNumberOfBuildingsBuilt"/>
    public TrackedPropertyReadOnly<int> TotalNumberOfRareBuildingsBuilt => _rareBuildings;

    public TrackedPropertyReadOnly<int> TotalNumberOfCommercialBuildingsBuilt => _buildingsOfType[BuildingType.Commercial];

    public TrackedPropertyReadOnly<int> TotalNumberOfResidentialBuildingsBuilt => _buildingsOfType[BuildingType.Residential];

    public TrackedPropertyReadOnly<int> TotalNumberOfCommunityBuildingsBuilt => _buildingsOfType[BuildingType.Community];

    public TrackedPropertyReadOnly<int> TotalNumberOfLandmarkBuildingsBuilt => _buildingsOfType[BuildingType.Landmark];

    public TrackedPropertyReadOnly<int> TotalNumberOfFriendBuildingsBuilt => _buildingsOfType[BuildingType.Friend];

    public TrackedPropertyReadOnly<int> TotalNumberOfDecorationBuildingsBuilt => _buildingsOfType[BuildingType.Decoration];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnGrass => _buildingsOnSurface[SurfaceType.Grass];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnBeach => _buildingsOnSurface[SurfaceType.Beach];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnWater => _buildingsOnSurface[SurfaceType.Water];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnSand => _buildingsOnSurface[SurfaceType.Sand];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnRock => _buildingsOnSurface[SurfaceType.Rock];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnMud => _buildingsOnSurface[SurfaceType.Mud];

    public TrackedPropertyReadOnly<int> TotalNumberOfBuildingsBuiltOnSnow => _buildingsOnSurface[SurfaceType.Snow];

    public TrackedPropertyReadOnly<int> NumberOfUpgrades => _upgrades;

    public TrackedPropertyReadOnly<int> NumberOfLevel10Upgrades => _level10Upgrades;

    /// <summary>How often the player has collected profit.</summary>
    public TrackedPropertyReadOnly<int> TimesCollected => _timesCollected;

    /// <summary>The number of existing road pieces. Crossings count as two.</summary>
    public TrackedPropertyReadOnly<int> NumberOfRoadsBuilt => _roads;

    /// <summary>Called when the player has a new building on an island.</summary>
    /// <param name="surfaceTypes">The surfaces on which the building stands.</param>
    public void BuildingAdded(IBuildingProperties building, IReadOnlyList<SurfaceType> surfaceTypes)
    {
        if (building.BuildingType.IsDecoration())
        {
            _buildingsOfType[BuildingType.Decoration].Increment();
            return;
        }
        _buildingsOfType.GetValueOrDefault(building.BuildingType)?.Increment();
        if (building.BuildingRarity is BuildingRarity.Rare)
            _rareBuildings.Increment();
        _buildings.Increment();
        foreach (var surface in surfaceTypes)
            _buildingsOnSurface.GetValueOrDefault(surface)?.Increment();
    }

    public void BuildingUpgraded(int newLevel)
    {
        _upgrades.Increment();
        if (newLevel == 10)
            _level10Upgrades.Increment();
    }

    public void ProfitCollected() => _timesCollected.Increment();

    public void RoadAdded(Road road) => _roads.Increment(road.RoadLayers.Count);

    public void RoadRemoved(Road road) => _roads.Increment(-road.RoadLayers.Count);
}
