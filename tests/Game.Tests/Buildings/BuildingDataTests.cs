using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>What the game data must keep as a whole. Each building by itself is checked by its rules.</summary>
public sealed class BuildingDataTests
{
    private static readonly Properties Properties = new(TestEconomy.GameData);

    private static readonly IReadOnlyList<BuildingProperties> Shop =
        Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings);

    [Fact]
    public void Every_level_has_something_new_to_buy()
    {
        var news = Enumerable.Range(1, Properties.Get<XPLevelsProperties>().MaxLevel)
            .ToDictionary(level => level, level => Shop.Count(building => building.UnlockLevels.Contains(level)));
        Assert.DoesNotContain(news, level => level.Value < (level.Key <= 10 ? 3 : 1));
    }

    [Fact]
    public void Each_of_the_first_levels_pays_for_something_that_nobody_had_before()
    {
        for (var level = 2; level <= 6; level++)
        {
            var reward = Properties.Get<XPLevelsProperties>().GetLevelProperties(level)!.Reward.GetValue(CurrencyType.Cash);
            Assert.Contains(Shop, building => building.UnlockLevels[0] == level
                && building.BaseConstructionCost.IsMatchingName(CurrencyType.Cash) && building.BaseConstructionCost.Value <= reward);
        }
    }

    [Fact]
    public void What_costs_more_or_comes_later_never_gives_less()
    {
        var small = Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Decoration)
            .Cast<DecorationBuildingProperties>()
            .Where(building => building.Size.U == 1 && building.BaseConstructionCost.IsMatchingName(CurrencyType.Cash)).ToList();
        AssertPairs(small, (cheap, dear) => cheap.BaseConstructionCost.Value < dear.BaseConstructionCost.Value,
            (cheap, dear) => cheap.HappinessPerLevel[0] < dear.HappinessPerLevel[0]);

        // Quick ones pay less at a time, and those for gold may be ahead of their time.
        AssertPairs(Shop.OfType<CommercialBuildingProperties>().ToList(),
            (old, fresh) => old.Size == fresh.Size && old.UnlockLevels[0] < fresh.UnlockLevels[0]
                && old.ProfitDurationSeconds <= fresh.ProfitDurationSeconds && old.BuildingRarity <= fresh.BuildingRarity,
            (old, fresh) => old.ProfitPerLevel[0].GetValue(CurrencyType.Cash) <= fresh.ProfitPerLevel[0].GetValue(CurrencyType.Cash));
    }

    /// <summary>Whoever saves his gold for an island comes there some levels before all others.</summary>
    [Theory]
    [InlineData(SurfaceType.Sand, 11)]
    [InlineData(SurfaceType.Rock | SurfaceType.Mud, 20)]
    [InlineData(SurfaceType.Snow, 27)]
    public void An_island_that_opens_has_several_things_to_buy_for_its_own_ground(SurfaceType ground, int level) =>
        Assert.InRange(Shop.Count(building => (building.SurfaceType & ~ground) == 0 && building.UnlockLevels[0] <= level), 5, int.MaxValue);

    [Fact]
    public void A_new_player_can_pay_for_a_home_a_shop_and_a_post_office()
    {
        var prices = new[] { "cottage", "cornerCafe", "postOffice" }
            .Sum(key => Properties.BuildingPropertiesList.GetBuildingProperties(key)!.BaseConstructionCost.Value);
        Assert.InRange(prices, 1, Properties.Get<StartingCurrenciesProperties>().CashValue * 3 / 4);
    }

    [Fact]
    public void Rare_decorations_have_an_order() => Assert.Equal(
        Enumerable.Range(1, 8),
        Properties.BuildingPropertiesList.RareDecorationBuildingPropertiesList.Select(decoration => decoration.UnlockIndex).Order());

    [Fact]
    public void Broken_buildings_are_told_with_their_rule()
    {
        string[] lines =
        [
            "hut.type = residential",
            "*hut.blocksX = 2",
            "*hut.blocksY = 1",
            "hut.availability = Shop,KeyDeal",
            "hut.constructionCost = SilverKey,3",
            "hut.people = [5,4,9]",
            "hut.upgradeCash = [100]",
            "hut.rewardSilverKeys = [1,2]",
        ];
        var faults = GameDataValidator.FindFaults(lines, _ => { }, [typeof(ResidentialBuildingProperties)])
            .Where(fault => !fault.EndsWith("is read by no class"))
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
        foreach (var one in buildings)
            Assert.All(
                buildings.Where(other => isPair(one, other)), other => Assert.True(isFair(one, other), $"{other.BaseKey} gives less than {one.BaseKey}"));
    }
}
