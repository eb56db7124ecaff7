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

    /// <summary>What one chest can hold, so that no building is in it twice; the first ones come first.</summary>
    public BuildingsCollection GetBuildingsForChest(TreasureChestProperties chest) =>
        new(Draw(_common, chest, BuildingCommonKey), Draw(_rare, chest, BuildingRareKey), DrawLandmarks());

    /// <summary>From these a chest takes the common and rare buildings that it always holds.</summary>
    public IEnumerable<BuildingProperties> FindNext(TreasureChestProperties chest) =>
        FindNext(_common, chest, BuildingCommonKey).Concat(FindNext(_rare, chest, BuildingRareKey));

    // Half of them are in luck, and of these come first what the player has none of, or the fewest. If all were, whoever has filled his town
    // with one kind would get another from each chest, until he has as many of it.
    private static int CountLucky(List<BuildingProperties> buildings) => (buildings.Count + 1) / 2;

    private IEnumerable<BuildingProperties> FindNext(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var buildings = FindNewest(all, chest, key).OrderBy(countCopies).ToList();
        var amount = Math.Min(chest.GetGuaranteedBuildingAmount(key), buildings.Count);
        if (amount == 0)
            return [];
        var mostCopies = countCopies(buildings[Math.Min(buildings.Count - CountLucky(buildings) + amount, buildings.Count) - 1]);
        return buildings.TakeWhile(building => countCopies(building) <= mostCopies);
    }

    private List<BuildingProperties> Draw(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var buildings = FindNewest(all, chest, key).ShuffleNonAlloc();
        var lucky = CountLucky(buildings);
        return [.. buildings.Take(lucky).OrderBy(countCopies), .. buildings.Skip(lucky).OrderBy(countCopies)];
    }

    private List<BuildingProperties> DrawLandmarks() =>
        [.. _landmarks.ToList().ShuffleNonAlloc().OrderBy(countCopies).ThenByDescending(hasGround)];

    private List<BuildingProperties> FindNewest(IReadOnlyList<BuildingProperties> all, TreasureChestProperties chest, string key)
    {
        var highestLevel = chest.GetBuildingItem(key)?.MaxBuildingUnlockLevelOffset is >= 1 and var offset
            ? Math.Min(level.Level + offset, level.MaxLevel)
            : level.MaxLevel;
        return [.. all.Where(building => building.UnlockLevels.First() <= highestLevel && hasGround(building))
            .OrderByDescending(building => building.UnlockLevels.First()).Take(NewestBuildings)];
    }
}
