using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.Tests.Economy;

public sealed class CrashTests : IDisposable
{
    private readonly TestTime _time = new();
    private Model _model = null!;
    private Game _game = null!;

    public CrashTests() => Start();

    private TreasureChestManager Chests => _game.TreasureChestManager;

    private WheelOfFortune Wheel => _game.WheelOfFortune;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Everything_that_the_player_has_bought_or_unwrapped_survives_a_crash()
    {
        foreach (var name in new[] { CurrencyType.SilverKey, CurrencyType.Token })
            _game.Balance.EarnCurrencies(new Currency(name, 299), CurrenciesEarnedReason.UnitTest);

        AssertKeptAfterCrash(() => Chests.BuyChestWithKeys(Chests.GetTreasureChest(TreasureChestType.Silver)!));
        AssertKeptAfterCrash(() => Find<TreasureChestPopupRequest>().Rewards.DoubleRewards());
        AssertKeptAfterCrash(() => Take<TreasureChestPopupRequest>(request => Chests.ConsumeRewards(request.Rewards)));
        AssertKeptAfterCrash(() => _game.Get<IAPStore>().Purchase(_game.ShopManager.GoldBundles[0].ActiveProduct));
        AssertKeptAfterCrash(() => Take<ReceiveRewardPopupRequest>(_ => { }));
        AssertKeptAfterCrash(Wheel.NormalSpin);
        AssertKeptAfterCrash(() => Wheel.CollectReward(earnSource: null));
        AssertKeptAfterCrash(() => _game.KeyDealsManager.KeyDeals[0].OnPurchased());
        AssertKeptAfterCrash(() =>
        {
            _game.Balance.SpendCurrencies(_game.Balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.UnitTest);
            var offer = _game.OneTimeOfferManager.BuildingOffer;
            Assert.True(offer.CanDealBeOffered(20));
            _game.Balance.EarnCurrencies(Currency.GoldCurrency(9000), CurrenciesEarnedReason.UnitTest);
            offer.Purchase(offer.DiscountedPrice);
        });
    }

    /// <summary>
    /// Runs an action that changes what the player owns, kills the program a moment later, and checks that nothing is lost.
    /// </summary>
    private void AssertKeptAfterCrash(Action payout)
    {
        var before = Describe();
        payout();
        var after = Describe();
        Assert.NotEqual(before, after);
        Assert.True(_model.StorageController.IsSaveRequested);
        var isSaved = false;
        _model.StorageController.SerializedEvent += () => isSaved = true;
        _time.Await(() => isSaved);
        _time.Crash();
        Start();
        Assert.Equal(after, Describe());
    }

    private T Find<T>()
        where T : PopupRequest =>
        Assert.IsType<T>(_game.PopupManager.TopPopupRequest);

    private void Take<T>(Action<T> take)
        where T : PopupRequest
    {
        var request = Find<T>();
        take(request);
        _game.PopupManager.ClosePopup(request);
    }

    /// <summary>Lists what the player owns and the rewards that they haven't collected yet.</summary>
    private string Describe() => string.Join(
        "\n",
        [
            .. new[] { "Cash", "Gold", "XP", "SilverKey", "GoldKey", "DiamondKey", "Token" }.Select(name => $"{name} {_game.Balance.GetValue(name)}"),
            .. _game.BuildingWarehouseManager.NewBuildings.Select(building => building.Name),
            .. _game.KeyDealsManager.KeyDeals.Select(deal => $"{deal.BuildingProperties.BaseKey} {deal.Purchased}"),
            .. GetUncollectedRewards().Select(reward => $"{reward.Currencies}").Order(),
            $"wheel {Wheel.PendingReward?.VideoReward.Currency}",
        ]);

    // After a crash, the popups with the rewards open one after the other, in a different order.
    private List<Reward> GetUncollectedRewards()
    {
        List<Reward> rewards = [];
        _game.PopupManager.IsPopupRequested<PopupRequest>(request =>
        {
            if (GetPaidReward(request) is { } reward)
                rewards.Add(reward);
            return false;
        });
        return rewards;
    }

    private static Reward? GetPaidReward(PopupRequest request) => request switch
    {
        TreasureChestPopupRequest chest => chest.Rewards.Reward,
        ReceiveRewardPopupRequest { CurrenciesEarnedReason: CurrenciesEarnedReason.IAP } product => product.Reward,
        _ => null,
    };

    private void Start()
    {
        _model = new Model();
        _game = _model.StartGame();
        _time.Root.Add(new AutoSaver()).Initialize(_model.StorageController);

        // Closes the popups of free gifts, which open before those of paid rewards.
        while (_game.PopupManager.TopPopupRequest is { } gift && GetPaidReward(gift) == null)
            _game.PopupManager.ClosePopup(gift);
    }
}
