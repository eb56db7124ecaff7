using Harborside.Game;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;

namespace Harborside.Simulator;

/// <summary>
/// How the player uses chests and the wheel of fortune: watches videos for a free chest or a free spin, and spends all keys and tokens at
/// once.
/// </summary>
public partial class SensiblePlayer
{
    private readonly HashSet<KeyDeal> _refusedDeals = [];

    private DateTime _lastOffer;

    public override SimulatedAdProvider? Viewer { get; } = new();

    // From time to time, the HUD offers some currency for a video.
    private void WatchVideoOnHUD()
    {
        if (Session.HUDVideoButtonManager.CurrentOffer is not { HasExpired: false } offer || offer.ExpireTime == _lastOffer)
            return;
        _lastOffer = offer.ExpireTime;
        Session.Balance.EarnCurrencies(offer.Reward, Harborside.Game.Economy.CurrenciesEarnedReason.HUDVideoButton);
    }

    private void UseChestsAndWheel()
    {
        WatchVideoOnHUD();
        var (chests, wheel) = (Session.TreasureChestManager, Session.WheelOfFortune);
        if (chests.HasOpenableWoodenChest || wheel.CanFreeSpin)
            WatchVideos(chests, wheel);
        while (wheel.CanAffordNormalCost)
        {
            wheel.NormalSpin();
            CollectReward(wheel);
        }
        BuyKeyDeal();
        foreach (var type in TreasureChestManager.PaidChestTypes.Where(chests.CanOpenChest))
        {
            chests.BuyChestWithKeys(chests.GetTreasureChest(type)!);
            AnswerPopups();
        }
    }

    private void WatchVideos(TreasureChestManager chests, WheelOfFortune wheel)
    {
        if (chests.HasOpenableWoodenChest)
            chests.OpenWoodenChest();
        if (wheel.CanFreeSpin && wheel.TryFreeSpin())
            CollectReward(wheel);
        AnswerPopups();
    }

    private void CollectReward(WheelOfFortune wheel)
    {
        Note("a turn of the wheel", $" {wheel.PendingReward?.VideoReward.Currency}");
        wheel.CollectReward(earnSource: null);
        AnswerPopups();
    }

    private void BuyKeyDeal()
    {
        var deal = Session.KeyDealsManager.KeyDeals
            .FirstOrDefault(deal => !deal.Purchased && Session.Balance.CanAfford(deal.Price) && !_refusedDeals.Contains(deal));
        if (deal == null || Session.CraneManager.AvailableCraneCount < deal.BuildingProperties.ConstructionCranes)
            return;
        if (!Islands.Any(island => TryBuild(island, deal.BuildingProperties, new KeyDealBuildingBuilderRequest(deal))))
            _refusedDeals.Add(deal);
    }
}
