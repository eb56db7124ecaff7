using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Economy;

public sealed class OfferTests
{
    [Fact]
    public void Building_of_a_key_deal_is_paid_for_once_and_new_deals_come_after_two_days()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var deals = game.KeyDealsManager.KeyDeals;

        // The smallest building, because a large one may not fit.
        var deal = deals.MinBy(deal => deal.BuildingProperties.Size.Magnitude)!;
        var keys = deal.Price with { Value = deal.Price.Value + 1 };
        game.Balance.EarnCurrencies(keys, CurrenciesEarnedReason.UnitTest);
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        var builder = ((Island)game.IslandsManager.CurrentIsland!).BuildingBuilder;
        builder.StartBuilding(new KeyDealBuildingBuilderRequest(deal), new GridIndex(10, 10), moveCameraToTarget: false);
        builder.CancelProcess();
        Assert.False(deal.Purchased);
        builder.StartBuilding(new KeyDealBuildingBuilderRequest(deal), new GridIndex(10, 10), moveCameraToTarget: false);
        builder.FinishProcess();
        Assert.Equal(1, game.Balance.GetValue(deal.Price.Name));

        // The deals are the same after a restart.
        var before = Describe(game);
        Assert.Equal(3, before.Distinct().Count());
        Assert.Equal(deals.Select(other => other == deal), before.Select(known => known.Purchased));
        time.Restart(TimeSpan.FromHours(47));
        game = new Model().StartGame();
        Assert.Equal(before, Describe(game));
        var changes = 0;
        game.KeyDealsManager.KeyDealsChangedEvent += () => changes++;
        time.Pass(TimeSpan.FromHours(1.1));
        time.Frames();
        Assert.Equal(1, changes);
        Assert.All(Describe(game), known => Assert.False(known.Purchased));

        // The player can pay for new deals at once, but only with enough gold.
        game.KeyDealsManager.BuyKeyDealsRefresh();
        game.Balance.SpendCurrencies(
            Currency.GoldCurrency(game.Balance.GetValue(CurrencyType.Gold)), CurrenciesSpentReason.Unknown);
        game.KeyDealsManager.BuyKeyDealsRefresh();
        Assert.Equal(2, changes);

        static List<(string Key, int Look, Currency Price, bool Purchased)> Describe(Game game) =>
        [
            .. game.KeyDealsManager.KeyDeals.Select(deal =>
                (deal.BuildingProperties.BaseKey, deal.BuildingImageData.AccessoryIndex, deal.Price, deal.Purchased)),
        ];
    }

    /// <summary>Keys are scarce, so they must not be asked for buildings that players can pay for in cash within the first weeks.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    [InlineData(15)]
    [InlineData(45)]
    public void Key_deals_contain_only_special_buildings(int level)
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        if (level > 1)
            Reach(game, level);
        var deals = game.KeyDealsManager;
        deals.RefreshKeyDeals();
        Assert.Equal(3, deals.KeyDeals.Count);
        Assert.DoesNotContain(
            deals.KeyDeals.Select(deal => deal.BuildingProperties.BaseConstructionCost),
            cost => cost.ToCurrencyType() is CurrencyType.Cash && cost.Value < 50_000);
    }

    [Fact]
    public void Starter_packs_are_offered_one_after_the_other_and_each_only_once()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        Assert.Null(game.StarterPackManager.ActiveStarterPack);
        Reach(game, 9);
        var first = game.StarterPackManager.ActiveStarterPack!;
        Assert.Equal("first", first.Id);

        // The offer survives a restart. After it has expired, the next pack is offered some levels later.
        time.Restart(TimeSpan.FromDays(1));
        game = new Model().StartGame();
        var loaded = game.StarterPackManager.ActiveStarterPack!;
        Assert.Equal((first.Id, first.EndTime), (loaded.Id, loaded.EndTime));
        time.Pass(TimeSpan.FromDays(1.1));
        time.Frames();
        Assert.Null(game.StarterPackManager.ActiveStarterPack);
        Reach(game, 12);
        var second = game.StarterPackManager.ActiveStarterPack!;
        Assert.Equal("second", second.Id);

        // After a purchase, nothing is offered until the player reaches the level of the next pack.
        game.Get<IAPStore>().Purchase(second.StoreProduct!);
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.Null(game.StarterPackManager.ActiveStarterPack);
        Reach(game, 19);
        Assert.Null(game.StarterPackManager.ActiveStarterPack);
        Reach(game, 20);
        Assert.Equal("third", game.StarterPackManager.ActiveStarterPack!.Id);
    }

    [Fact]
    public void Popup_of_a_starter_pack_opens_by_itself_at_its_level()
    {
        using var stage = new PopupStage();
        var level = stage.Game.Properties.AllStarterPackProperties[0].UnlockLevel;
        Reach(stage.Game, level - 1);
        Assert.False(stage.Popups.IsPopupRequested<StarterPackPopupRequest>());
        Reach(stage.Game, level);
        Assert.True(stage.Popups.IsPopupRequested<StarterPackPopupRequest>());
    }

    [Fact]
    public void Next_discount_is_larger_after_the_player_has_declined_a_building()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var offer = game.OneTimeOfferManager.BuildingOffer;
        game.Balance.SpendCurrencies(Currency.GoldCurrency(game.Balance.GetValue(CurrencyType.Gold)), CurrenciesSpentReason.Unknown);
        Assert.False(offer.CanDealBeOffered(12));
        List<string> offered = [];
        foreach (var expected in new[] { 0.2f, 0.25f })
        {
            Assert.True(offer.CanDealBeOffered(20));
            offered.Add(offer.BuildingProperties!.BaseKey);
            Assert.Equal(expected, offer.CurrentDiscountPercentage, 0.001f);
            Assert.Equal(offer.NormalPrice.Value * (1 - expected), offer.DiscountedPrice.Value, 0.501f);
            offer.IgnoreOffer();
            Assert.False(offer.CanDealBeOffered(20));
            time.Pass(TimeSpan.FromDays(3));
        }
        Assert.Equal(offered.Count, offered.Distinct().Count());

        // Without enough gold, the offer stays. With gold, the player gets the building once, and the next discount is the smallest again.
        Assert.True(offer.CanDealBeOffered(20));
        var building = offer.BuildingProperties!;
        game.Balance.SpendCurrencies(Currency.GoldCurrency(game.Balance.GetValue(CurrencyType.Gold)), CurrenciesSpentReason.Unknown);
        offer.Purchase(offer.DiscountedPrice);
        Assert.Same(building, offer.BuildingProperties);
        game.Balance.EarnCurrencies(offer.DiscountedPrice, CurrenciesEarnedReason.UnitTest);
        offer.Purchase(offer.DiscountedPrice);
        offer.Purchase(offer.DiscountedPrice);
        Assert.Equal(0, game.Balance.GetValue(CurrencyType.Gold));
        Assert.Equal(1, game.BuildingWarehouseManager.GetBuildingCount(building.BaseKey, BuildingObtainSource.OneTimeOffer));
        Assert.Equal(0.2f, offer.CurrentDiscountPercentage, 0.001f);
    }

    [Fact]
    public void Treasure_chests_are_offered_in_turn_but_not_soon_after_a_purchase()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var offer = game.OneTimeOfferManager.TreasureChestOffer;
        foreach (var type in new[] { TreasureChestType.Silver, TreasureChestType.Gold, TreasureChestType.Diamond, TreasureChestType.Silver })
        {
            Assert.True(offer.CanDealBeOffered(11));
            Assert.Equal(type, offer.TreasureChest!.Properties.TreasureChestType);
            offer.IgnoreOffer();
            Assert.False(offer.CanDealBeOffered(11));
            time.Pass(TimeSpan.FromDays(7));
        }
        game.Get<IAPStore>().Purchase(game.ShopManager.GoldBundles[0].ActiveProduct);
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.False(offer.CanDealBeOffered(11));
        time.Pass(TimeSpan.FromDays(2.5));

        // The pause after a purchase is over, but the gold chest arrives in the store only after three days.
        Assert.False(offer.CanDealBeOffered(11));
        time.Pass(TimeSpan.FromDays(0.5));
        Assert.True(offer.CanDealBeOffered(11));
    }

    private static void Reach(Game game, int level)
    {
        game.Balance.EarnCurrencies(
            Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(level) - game.Balance.GetValue(CurrencyType.XP)), CurrenciesEarnedReason.UnitTest);
        while (game.XPLevel.LastRewardedLevel < level)
            game.XPLevel.EarnLevelUpReward(game.XPLevel.LastRewardedLevel + 1, () => { });
    }
}
