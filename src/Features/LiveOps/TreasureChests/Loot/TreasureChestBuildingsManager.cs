using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Finds the buildings that chests can contain.</summary>
public sealed class TreasureChestBuildingsManager(XPLevel level, BuildingPropertiesList buildings)
{
    public const string BuildingCommonKey = "BuildingCommon", BuildingRareKey = "BuildingRare", BuildingLandmarkKey = "BuildingLandmark";

    private readonly IReadOnlyList<BuildingProperties> _common = buildings.GetBuildings(
        BuildingAvailability.Chest, BuildingType.AllRegularBuildings,
        building => building is { BuildingRarity: BuildingRarity.Common, SilverKeysConstructionCost.Value: > 0 });

    private readonly IReadOnlyList<BuildingProperties> _rare = buildings.GetBuildings(
        BuildingAvailability.Chest, BuildingType.AllRegularBuildings,
        building => building is { BuildingRarity: BuildingRarity.Rare, GoldKeysConstructionCost.Value: > 0 });

    private readonly IReadOnlyList<BuildingProperties> _landmarks =
        buildings.GetBuildings(BuildingAvailability.Chest, BuildingType.Landmark);

    public static bool IsBuildingCurrency(string key) => key is BuildingCommonKey or BuildingRareKey or BuildingLandmarkKey;

    /// <summary>
    /// Gets the buildings that one chest can contain, in random order. They are removed when they are used, so that no building comes
    /// twice.
    /// </summary>
    public BuildingsCollection GetBuildingsForChest(TreasureChestProperties chest) => new(
        FindUnlocked(_common, chest, BuildingCommonKey).ToList().ShuffleNonAlloc(),
        FindUnlocked(_rare, chest, BuildingRareKey).ToList().ShuffleNonAlloc(),
        _landmarks.ToList().ShuffleNonAlloc());

    private IEnumerable<BuildingProperties> FindUnlocked(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var highestLevel = chest.GetBuildingItem(key)?.MaxBuildingUnlockLevelOffset is >= 1 and var offset
            ? Math.Min(level.Level + offset, level.MaxLevel)
            : level.MaxLevel;
        return all.Where(building => building.UnlockLevels.FirstOrDefault() <= highestLevel);
    }
}
