using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

public static class TreasureChestBuildingQueries
{
    /// <summary>Finds the buildings of one rarity that chests can contain. The legendary ones are landmarks.</summary>
    public static IReadOnlyList<BuildingProperties> GetTreasureChestBuildings(this BuildingPropertiesList buildings, BuildingRarity rarity) =>
        buildings.GetBuildings(
            BuildingAvailability.Chest, rarity is BuildingRarity.Legendary ? BuildingType.Landmark : BuildingType.AllRegularBuildings,
            building => building.BuildingRarity == rarity);
}

/// <summary>Chooses the buildings that a chest can contain at the player's level.</summary>
public sealed class TreasureChestBuildingsManager(XPLevel level, BuildingPropertiesList buildings)
{
    public const string BuildingCommonKey = "BuildingCommon", BuildingRareKey = "BuildingRare", BuildingLandmarkKey = "BuildingLandmark";

    private readonly IReadOnlyList<BuildingProperties> _common =
        [.. buildings.GetTreasureChestBuildings(BuildingRarity.Common).Where(building => building.SilverKeysConstructionCost.Value > 0)];

    private readonly IReadOnlyList<BuildingProperties> _rare =
        [.. buildings.GetTreasureChestBuildings(BuildingRarity.Rare).Where(building => building.GoldKeysConstructionCost.Value > 0)];

    // Of any rarity.
    private readonly IReadOnlyList<BuildingProperties> _landmarks = buildings.GetBuildings(BuildingAvailability.Chest, BuildingType.Landmark);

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
        var highestLevel = chest.TryGetBuildingItemProperties(key)?.MaxBuildingUnlockLevelOffset is >= 1 and var offset
            ? Math.Min(level.Level + offset, level.MaxLevel)
            : level.MaxLevel;
        return all.Where(building => building.UnlockLevels.FirstOrDefault() <= highestLevel);
    }
}
