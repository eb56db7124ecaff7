using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Knows the buildings that come out of chests.</summary>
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

    /// <summary>What one chest can hold, shuffled, so that no building is in it twice.</summary>
    public BuildingsCollection GetBuildingsForChest(TreasureChestProperties chest) => new(
        FindUnlocked(_common, chest, BuildingCommonKey).ToList().ShuffleNonAlloc(),
        FindUnlocked(_rare, chest, BuildingRareKey).ToList().ShuffleNonAlloc(),
        _landmarks.ToList().ShuffleNonAlloc());

    /// <summary>All common and rare buildings that a chest may always hold.</summary>
    public IEnumerable<BuildingProperties> FindPrizes(TreasureChestProperties chest) =>
        FindPrizes(_common, chest, BuildingCommonKey).Concat(FindPrizes(_rare, chest, BuildingRareKey));

    private IEnumerable<BuildingProperties> FindPrizes(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key) =>
        chest.GetGuaranteedBuildingAmount(key) > 0 ? FindUnlocked(all, chest, key) : [];

    private IEnumerable<BuildingProperties> FindUnlocked(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var highestLevel = chest.GetBuildingItem(key)?.MaxBuildingUnlockLevelOffset is >= 1 and var offset
            ? Math.Min(level.Level + offset, level.MaxLevel)
            : level.MaxLevel;
        return all.Where(building => building.UnlockLevels.FirstOrDefault() <= highestLevel);
    }
}
