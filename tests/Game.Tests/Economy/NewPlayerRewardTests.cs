using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.Economy;

/// <summary>What new players get: starting currencies, temporary cranes, and a reward for those who installed the game early.</summary>
public sealed class NewPlayerRewardTests : IDisposable
{
    private static readonly TestBuilding House = new("house");
    private static readonly BuildingPropertiesList Buildings = new([House]);

    private readonly TestEconomy _economy = new();
    private readonly TestTutorials _tutorials = new(initialTutorialFinished: false);
    private readonly RewardDistributor _distributor = new(new StorageDictionary(), Buildings);

    public void Dispose() => _economy.Dispose();

    [Theory]
    [InlineData(0, 10, 1, 1)]
    [InlineData(1, 20, 2, 0)]
    public void Starting_currencies_can_differ_between_the_groups_of_an_AB_test(int draw, long gold, long cranes, long temporaryCranes)
    {
        using var random = new ScriptedRandom(draw, draw);
        var manager = CreateStartingCurrencies(new StorageDictionary(), endDate: "2027-01-01");
        var balance = new[] { CurrencyType.Cash, CurrencyType.Gold, CurrencyType.Crane }.Select(_economy.Balance.GetValue);
        Assert.Equal([500, gold, cranes], balance);
        Assert.Equal(temporaryCranes > 0, manager.HasPendingTemporaryCraneGift);
    }

    [Fact]
    public void Temporary_cranes_are_given_once_and_after_the_first_tutorial()
    {
        var manager = CreateStartingCurrencies(new StorageDictionary(), endDate: "2026-01-01");
        Assert.False(_economy.Popups.IsShowingPopup);
        _tutorials.FinishInitialTutorial();
        manager = CreateStartingCurrencies(manager.Serialize(), endDate: "2026-01-01");
        Assert.Equal(500, _economy.Balance.GetValue(CurrencyType.Cash));
        manager.EarnTemporaryCraneGift();
        var request = Assert.IsType<ReceiveRewardPopupRequest>(Assert.Single(_economy.Popups.OpenedPopupRequests));
        Assert.Equal("[Currencies: {[Crane72h, 1]}]", $"{request.Reward}");
        _economy.Popups.ClosePopup(request);
        Assert.False(manager.HasPendingTemporaryCraneGift);
    }

    [Theory]
    [InlineData("2027-01-01", true)]
    [InlineData("2025-01-01", false)]
    public void Players_who_installed_the_game_early_get_a_reward_after_the_first_tutorial(string endDate, bool isRewarded)
    {
        var distributor = CreatePreOrderDistributor(
            $"""
            preOrder.buildingReward = [house]
            preOrder.rewardByInstallingPlatforms = [Playstore]
            preOrder.rewardByInstallingEndDate = {endDate}
            """);
        Assert.False(_economy.Popups.IsShowingPopup);
        _tutorials.FinishInitialTutorial();
        Assert.Equal(isRewarded, _economy.Popups.IsShowingPopup);
        Assert.Equal(isRewarded, distributor.Serialize().Contains("PendingReward"));
    }

    [Fact]
    public void Store_product_is_consumed_only_if_its_reward_can_be_given()
    {
        _tutorials.FinishInitialTutorial();
        var distributor = CreatePreOrderDistributor("preOrder.buildingReward = []");
        var consumed = 0;
        distributor.TryConsumeProduct(Product("Gold=5", ["gone"]), () => consumed++);
        Assert.Equal(0, consumed);
        distributor.TryConsumeProduct(Product("GoldTreasureChest=1"), () => consumed++);
        Assert.False(_economy.Popups.IsShowingPopup);

        distributor.TryConsumeProduct(Product("Gold=5", ["house"]), () => consumed++);
        distributor.TryConsumeProduct(Product("Gold=7"), () => consumed++);
        Assert.Equal(3, consumed);
        var first = Assert.IsType<ReceiveRewardPopupRequest>(Assert.Single(_economy.Popups.OpenedPopupRequests));
        _economy.Popups.ClosePopup(first);
        var second = Assert.IsType<ReceiveRewardPopupRequest>(_economy.Popups.TopPopupRequest);
        Assert.Equal("[Currencies: {[Gold, 7]}]", $"{second.Reward}");
        _economy.Popups.ClosePopup(second);
        Assert.False(distributor.Serialize().Contains("PendingReward"));
    }

    private static KORV2StoreProduct Product(string currencies, params string[] buildings)
    {
        var node = new StorageDictionary();
        node.Set("CustomProperties", new Dictionary<string, string>
        {
            ["game_category"] = nameof(StoreProductCategory.PreOrderReward),
            ["properties"] = string.Join(',', [$"currencies:{currencies}", .. buildings.Select(building => $"buildings:{building}")]),
        });
        return new KORV2StoreProduct(node);
    }

    private StartingCurrenciesManager CreateStartingCurrencies(StorageDictionary storage, string endDate)
    {
        var tests = new[] { ("Gold", "[10,20]"), ("Cranes", "[1,2]"), ("TemporaryCranes", "[1,0]") }.Select((test, index) =>
            $"s.starting{test.Item1}AbTest.testId = {index}\ns.starting{test.Item1}AbTest.startDate = 2026-01-01\n"
            + $"s.starting{test.Item1}AbTest.endDate = {endDate}\ns.starting{test.Item1}AbTest.abValues = {test.Item2}\n");
        var properties = new StartingCurrenciesProperties(TestEconomy.ParseGroup($"s.cashValue = 500\n{string.Concat(tests)}"));
        return new StartingCurrenciesManager(
            storage, properties, _economy.Balance, _economy.Popups, new LocalAbTestManager(new StorageDictionary()), _tutorials.Intermediary);
    }

    private PreOrderRewardDistributor CreatePreOrderDistributor(string data) => new(
        new StorageDictionary(), new PreOrderRewardProperties(TestEconomy.ParseGroup(data), Buildings), _economy.Popups, Buildings,
        _distributor, _economy.Stats, _tutorials.Intermediary);
}
