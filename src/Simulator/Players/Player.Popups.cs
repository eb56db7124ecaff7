using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How a player handles popups: accepts what they have asked for, and closes all others.</summary>
public abstract partial class Player
{
    protected void AnswerPopups()
    {
        while (Session.PopupManager.TopPopupRequest is { } request)
        {
            Answer(request);
            Session.PopupManager.ClosePopup(request);
        }
    }

    protected virtual void Answer(PopupRequest request)
    {
        switch (request)
        {
            case DailyProgressPopupRequest:
                Session.DailyProgressManager.PendingReward?.Collect();
                break;
            case CollectVideoMultipliedRewardPopupRequest reward:
                Double(reward.VideoMultipliedReward);
                reward.OnCollect?.Invoke();
                break;
            case RewardedInterstitialPopupRequest offer:
                offer.Watch(static _ => { });
                break;
            case TreasureChestPopupRequest chest:
                if (chest.Rewards is { TreasureChestType: TreasureChestType.Wooden, IsDoubled: false } && Session.VideoAdsManager.IsReady)
                    chest.Rewards.MultiplyRewardsWithVideo(Session.VideoAdsManager);
                Note($"{chest.Rewards.TreasureChestType} chest");
                break;
            case BuyExpansionPopupRequest land:
                land.Block.TryPurchase(land.Block.SaleCashPrice);
                break;
            case IslandPopupRequest { PortalBuilding.IsOnUnlockedExpansion: true } way
                when Session.IslandsManager.GetIsland(way.IslandId) is { LockState: IslandLockState.Locked } island:
                island.StartUnlocking(island.SaleTimedPrice, instant: false);
                break;
            case AnnouncementPopupRequest announcement:
                announcement.CloseCallback?.Invoke();
                break;
            case BaseEventHelpPopupRequest help:
                help.CloseCallback?.Invoke();
                break;
            case EndOfEventPopupRequest goodbye:
                goodbye.CloseCallback?.Invoke();
                break;
        }
    }
}
