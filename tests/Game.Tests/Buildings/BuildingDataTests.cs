using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Checks how the buildings in the game data relate to each other. The validator checks each building by itself.</summary>
public sealed class BuildingDataTests
{
    private static readonly Properties Properties = new(TestEconomy.GameData);

    private static readonly IReadOnlyList<BuildingProperties> Shop =
        Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings);

    [Fact]
    public void Every_level_unlocks_something_in_the_shop()
    {
        var newBuildings = Enumerable.Range(1, Properties.XPLevelsProperties.MaxLevel)
            .ToDictionary(level => level, level => Shop.Count(building => building.UnlockLevels.Contains(level)));
        Assert.DoesNotContain(newBuildings, level => level.Value < (level.Key <= 10 ? 3 : 1));
    }

    [Fact]
    public void Reward_of_each_early_level_pays_for_a_building_that_the_level_unlocks()
    {
        for (var level = 2; level <= 6; level++)
        {
            var reward = Properties.XPLevelsProperties.GetLevelProperties(level)!.Reward.GetValue(CurrencyType.Cash);
            Assert.Contains(Shop, building => building.UnlockLevels[0] == level
                && building.BaseConstructionCost.IsMatchingName(CurrencyType.Cash) && building.BaseConstructionCost.Value <= reward);
        }
    }

    [Fact]
    public void More_expensive_decorations_and_later_shops_never_give_less()
    {
        var small = Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Decoration)
            .Cast<DecorationBuildingProperties>()
            .Where(building => building.Size.U == 1 && building.BaseConstructionCost.IsMatchingName(CurrencyType.Cash)).ToList();
        AssertPairs(small, (cheap, dear) => cheap.BaseConstructionCost.Value < dear.BaseConstructionCost.Value,
            (cheap, dear) => cheap.HappinessPerLevel[0] < dear.HappinessPerLevel[0]);

        // Shops with shorter cycles pay less each time, and rarer ones may pay more than their level suggests, so these pairs don't count.
        AssertPairs(Shop.OfType<CommercialBuildingProperties>().ToList(),
            (old, fresh) => old.Size == fresh.Size && old.UnlockLevels[0] < fresh.UnlockLevels[0]
                && old.ProfitDurationSeconds <= fresh.ProfitDurationSeconds && old.BuildingRarity <= fresh.BuildingRarity,
            (old, fresh) => old.ProfitPerLevel[0].GetValue(CurrencyType.Cash) <= fresh.ProfitPerLevel[0].GetValue(CurrencyType.Cash));
    }

    /// <param name="level">The level at which a player who saves gold can reach an island with this ground, before most others do.</param>
    [Theory]
    [InlineData(SurfaceType.Sand, 11)]
    [InlineData(SurfaceType.Rock | SurfaceType.Mud, 20)]
    [InlineData(SurfaceType.Snow, 27)]
    public void Shop_has_several_buildings_for_the_ground_of_an_island_when_it_can_be_reached(SurfaceType ground, int level) =>
        Assert.InRange(Shop.Count(building => (building.SurfaceType & ~ground) == 0 && building.UnlockLevels[0] <= level), 5, int.MaxValue);

    [Fact]
    public void New_player_can_afford_a_cottage_a_cafe_and_a_post_office()
    {
        var prices = new[] { "cottage", "cornerCafe", "postOffice" }
            .Sum(key => Properties.BuildingPropertiesList.GetBuildingProperties(key)!.BaseConstructionCost.Value);
        Assert.InRange(prices, 1, Properties.StartingCurrenciesProperties.CashValue * 3 / 4);
    }

    [Fact]
    public void Rare_decorations_have_consecutive_unlock_indices() => Assert.Equal(
        Enumerable.Range(1, 8),
        Properties.BuildingPropertiesList.RareDecorationBuildingPropertiesList.Select(decoration => decoration.UnlockIndex).Order());

    [Fact]
    public void Validator_reports_each_broken_rule_of_a_building()
    {
        string[] lines =
        [
            "hut.type = residential",
            "hut.blocksX = 2",
            "hut.blocksY = 1",
            "hut.availability = Shop,KeyDeal",
            "hut.constructionCost = SilverKey,3",
            "hut.people = [5,4,9]",
            "hut.upgradeCash = [100]",
            "hut.rewardSilverKeys = [1,2]",
        ];
        var faults = GameDataValidator.FindFaults(lines, _ => { }, [typeof(ResidentialBuildingProperties)])
            .Where(fault => !fault.EndsWith("is read by no class") && !fault.EndsWith("is missing"))
            .Select(fault => fault[(fault.IndexOf(' ') + 1)..]).Order(StringComparer.Ordinal);
        Assert.Equal(
            [
                "hut.blocksY: must be 2 like blocksX, but is 1",
                "hut.constructionCost: must be cash or gold, because the shop sells it, but is SilverKey:3",
                "hut.constructionCostKeysSilver: is missing, although key deals offer the building",
                "hut.people: has 3 elements, but a building with 1 upgrades needs 2",
                "hut.people: is not ascending: 4 follows 5",
                "hut.rewardGoldKeys: has 0 elements, but upgradeCash has 1",
                "hut.rewardSilverKeys: has 2 elements, but upgradeCash has 1",
                "hut.upgradeDurationSeconds: has 0 elements, but upgradeCash has 1",
                "hut.upgradeInstantGold: has 0 elements, but upgradeCash has 1",
            ],
            faults);
    }

    private static void AssertPairs<T>(IReadOnlyList<T> buildings, Func<T, T, bool> isPair, Func<T, T, bool> isFair)
        where T : BuildingProperties
    {
        foreach (var building in buildings)
            Assert.All(
                buildings.Where(other => isPair(building, other)),
                other => Assert.True(isFair(building, other), $"{other.BaseKey} gives less than {building.BaseKey}"));
    }
}
