using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;

namespace Harborside.Simulator;

/// <summary>How he tries his luck: he watches the films that bring a chest or a turn of the wheel, and keeps neither keys nor tokens.</summary>
public partial class SensiblePlayer
{
    private readonly HashSet<KeyDeal> _refusedDeals = [];

    private DateTime _lastOffer;

    public override FilmViewer? Viewer { get; } = new();

    // Some cash, gold or keys for a film, every quarter of an hour of play.
    private void WatchFilmOnHUD()
    {
        if (Session.Get<HUDVideoButtonManager>().CurrentOffer is not { HasExpired: false } offer || offer.ExpireTime == _lastOffer)
            return;
        _lastOffer = offer.ExpireTime;
        Session.Balance.EarnCurrencies(offer.Reward, Harborside.Game.Economy.CurrenciesEarnedReason.HUDVideoButton);
    }

    private void TryLuck()
    {
        WatchFilmOnHUD();
        var (chests, wheel) = (Session.Get<TreasureChestManager>(), Session.Get<WheelOfFortune>());
        if (chests.HasOpenableWoodenChest || wheel.CanFreeSpin)
            WatchFilms(chests, wheel);
        while (wheel.CanAffordNormalCost)
        {
            wheel.NormalSpin();
            TakePrize(wheel);
        }
        TakeKeyDeal();
        foreach (var type in TreasureChestManager.PaidChestTypes.Where(chests.CanOpenChest))
        {
            chests.BuyChestWithKeys(chests.GetTreasureChest(type)!);
            AnswerPopups();
        }
    }

    private void WatchFilms(TreasureChestManager chests, WheelOfFortune wheel)
    {
        if (chests.HasOpenableWoodenChest)
            chests.OpenWoodenChest();
        if (wheel.CanFreeSpin && wheel.TryFreeSpin())
            TakePrize(wheel);
        AnswerPopups();
    }

    private void TakePrize(WheelOfFortune wheel)
    {
        Note("a turn of the wheel", $" {wheel.PendingReward?.VideoReward.Currency}");
        wheel.CollectReward(earnSource: null);
        AnswerPopups();
    }

    private void TakeKeyDeal()
    {
        var deal = Session.Get<KeyDealsManager>().KeyDeals
            .FirstOrDefault(deal => !deal.Purchased && Session.Balance.CanAfford(deal.Price) && !_refusedDeals.Contains(deal));
        if (deal == null || Session.CraneManager.AvailableCraneCount < deal.BuildingProperties.ConstructionCranes)
            return;
        if (!Islands.Any(island => TryBuild(island, deal.BuildingProperties, new KeyDealBuildingBuilderRequest(deal))))
            _refusedDeals.Add(deal);
    }
}
