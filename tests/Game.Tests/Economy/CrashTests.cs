using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using GameSession = Harborside.Game.Core.Game;

namespace Harborside.Game.Tests.Economy;

public sealed class CrashTests : IDisposable
{
    private readonly TestTime _time = new();
    private Model _model = null!;
    private GameSession _game = null!;

    public CrashTests() => Start();

    private TreasureChestManager Chests => _game.Get<TreasureChestManager>();

    private WheelOfFortune Wheel => _game.Get<WheelOfFortune>();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Whatever_the_player_pays_for_and_unwraps_is_still_his_after_a_crash()
    {
        foreach (var name in new[] { CurrencyType.SilverKey, CurrencyType.Token })
            _game.Balance.EarnCurrencies(new Currency(name, 199), CurrenciesEarnedReason.UnitTest);

        Keep(() => Chests.BuyChestWithKeys(Chests.GetTreasureChest(TreasureChestType.Silver)!));
        Keep(() => Find<TreasureChestPopupRequest>().Rewards.DoubleRewards());
        Keep(() => Take<TreasureChestPopupRequest>(request => Chests.ConsumeRewards(request.Rewards)));
        Keep(() => _game.Get<IAPStore>().Purchase(_game.Get<ShopManager>().GoldBundles[0].ActiveProduct));
        Keep(() => Take<ReceiveRewardPopupRequest>(_ => { }));
        Keep(Wheel.NormalSpin);
        Keep(() => Wheel.CollectReward(earnSource: null));
        Keep(() => _game.Get<KeyDealsManager>().KeyDeals[0].OnPurchased());
        Keep(() =>
        {
            _game.Balance.SpendCurrencies(_game.Balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.UnitTest);
            var offer = _game.Get<OneTimeOfferManager>().BuildingOffer;
            Assert.True(offer.CanDealBeOffered(20));
            _game.Balance.EarnCurrencies(Currency.GoldCurrency(9000), CurrenciesEarnedReason.UnitTest);
            offer.Purchase(offer.DiscountedPrice);
        });
    }

    /// <summary>Lets something happen. A moment later the program is killed, and everything must be as it was.</summary>
    private void Keep(Action payout)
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

    /// <summary>What the player has, and what still waits for him.</summary>
    private string Describe() => string.Join(
        "\n",
        [
            .. new[] { "Cash", "Gold", "XP", "SilverKey", "GoldKey", "DiamondKey", "Token" }.Select(name => $"{name} {_game.Balance.GetValue(name)}"),
            .. _game.BuildingWarehouseManager.NewBuildings.Select(building => building.Name),
            .. _game.Get<KeyDealsManager>().KeyDeals.Select(deal => $"{deal.BuildingProperties.BaseKey} {deal.Purchased}"),
            .. GetUnwrapped().Select(reward => $"{reward.Currencies}").Order(),
            $"wheel {Wheel.PendingReward?.VideoReward.Currency}",
        ]);

    // After a crash they come one after the other, in an order of their own.
    private List<Reward> GetUnwrapped()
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

        // Gifts come first.
        while (_game.PopupManager.TopPopupRequest is { } gift && GetPaidReward(gift) == null)
            _game.PopupManager.ClosePopup(gift);
    }
}
