using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Knows the buildings that come out of chests.</summary>
/// <param name="countCopies">How many the player has of a building.</param>
/// <param name="hasGround">Whether one of the player's islands has ground for it. Nobody likes a prize that waits in the warehouse for weeks.</param>
public sealed class TreasureChestBuildingsManager(
    XPLevel level, BuildingPropertiesList buildings, Func<BuildingProperties, int> countCopies, Func<BuildingProperties, bool> hasGround)
{
    // What the player could build long ago is no prize.
    private const int NewestBuildings = 12;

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

    /// <summary>What one chest can hold, so that no building is in it twice. First comes what the player has none of.</summary>
    public BuildingsCollection GetBuildingsForChest(TreasureChestProperties chest) =>
        new(Draw(_common, chest, BuildingCommonKey), Draw(_rare, chest, BuildingRareKey), Sort(_landmarks, countCopies));

    /// <summary>From these a chest takes the common and rare buildings that it always holds.</summary>
    public IEnumerable<BuildingProperties> FindNext(TreasureChestProperties chest) =>
        FindNext(_common, chest, BuildingCommonKey).Concat(FindNext(_rare, chest, BuildingRareKey));

    private IEnumerable<BuildingProperties> FindNext(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var buildings = Draw(all, chest, key);
        var amount = Math.Min(chest.GetGuaranteedBuildingAmount(key), buildings.Count);
        if (amount == 0)
            return [];
        return HasAny(buildings[amount - 1]) ? buildings : buildings.TakeWhile(building => !HasAny(building));
    }

    // Whoever has filled his town with one kind would else get another from every chest, until he has as many of it.
    private bool HasAny(BuildingProperties building) => countCopies(building) > 0;

    private List<BuildingProperties> Sort<TRank>(IEnumerable<BuildingProperties> found, Func<BuildingProperties, TRank> rank) =>
        [.. found.ToList().ShuffleNonAlloc().OrderBy(rank).ThenByDescending(hasGround)];

    private List<BuildingProperties> Draw(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var highestLevel = chest.GetBuildingItem(key)?.MaxBuildingUnlockLevelOffset is >= 1 and var offset
            ? Math.Min(level.Level + offset, level.MaxLevel)
            : level.MaxLevel;
        return Sort(all.Where(building => building.UnlockLevels.First() <= highestLevel && hasGround(building))
            .OrderByDescending(building => building.UnlockLevels.First()).Take(NewestBuildings), HasAny);
    }
}
