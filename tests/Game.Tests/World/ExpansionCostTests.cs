using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class ExpansionCostTests
{
    private static readonly GridArea Block = ExpansionUtilities.GetArea(new GridIndex(0, 0));

    [Theory]
    [InlineData(64, 12345, 1000, 0, 12500, 25)]
    [InlineData(37, 12000, 1000, 0, 6950, 15)]
    [InlineData(64, 800, 1000, 0, 1000, 25)]
    [InlineData(64, 99, 0, 0, 99, 25)]
    [InlineData(64, 12345, 1000, 2, 12500, 35)]
    [InlineData(64, 12345, 1000, -9, 12500, 10)]
    [InlineData(10, 5000, 0, 0, 785, 5)]
    [InlineData(0, 5000, 1000, 0, 0, 0)]
    public void Price_of_an_expansion_depends_on_the_number_of_its_buildable_tiles(int tiles, long regular, long minimum, int counter, long cash, long gold)
    {
        var manager = Create($"[{regular}]", minimum);
        for (var count = 0; count != counter; count += Math.Sign(counter))
        {
            if (counter > 0)
                manager.IncrementGoldCostCounter();
            else
                manager.DecrementGoldCostCounter();
        }
        Assert.Equal((Currency.CashCurrency(cash), Currency.GoldCurrency(gold)), manager.CalculateCost(tiles, Block));
    }

    [Fact]
    public void Second_purchase_with_gold_costs_more_even_after_many_expansions_without_gold()
    {
        var manager = Create("[1000]", 0);
        for (var count = 0; count < 20; count++)
            manager.DecrementGoldCostCounter();
        manager.IncrementGoldCostCounter();
        manager.IncrementGoldCostCounter();
        Assert.Equal(15, manager.CalculateCost(64, Block).Gold.Value);
    }

    [Fact]
    public void Each_expansion_takes_the_next_price_of_the_list_and_the_last_price_repeats()
    {
        var manager = Create("[1000,2000]", 0);
        manager.CalculateCost(0, Block);
        var costs = Enumerable.Range(0, 3).Select(_ => manager.CalculateCost(64, Block).Cash.Value);
        Assert.Equal([1000, 2000, 2000], costs);
    }

    [Fact]
    public void Expansion_keeps_the_price_that_was_shown_first_and_the_next_one_costs_more()
    {
        using var time = new TestTime();
        var land = new Model().StartGame().IslandsManager.Islands[0].ExpansionManager.AllExpansionBlocks
            .Where(block => block is { IsPlayerUnlockable: true, BuildableIndices.Count: 64 }).ToList();
        var price = land[^1].SaleCashPrice;
        Assert.True(price.Value < land[0].SaleCashPrice.Value);
        Assert.Equal(price, land[^1].SaleCashPrice);
    }

    private static ExpansionCostManager Create(string costs, long minimum)
    {
        var data = TestEconomy.Parse($"cost.costs = {costs}\ncost.minimumPrice = {minimum}\ncost.applyPriceRounding = true");
        return new ExpansionCostManager(
            new StorageDictionary(), new ExpansionCostProperties(data.GetPropertyDictionary("cost"), MultiplierProperties.CreateEmpty()));
    }
}
