using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The free wooden chest. The player can open it every few hours with a video, and gets a notification when it is due.</summary>
public sealed partial class TreasureChestManager : INotificationProvider
{
    /// <summary>From this level on the player can open the first free chest without waiting.</summary>
    public const int FreeWoodenChestLevel = 2;

    private const string LastWoodenChestCollectTimeKey = "LastWoodenChestCollectTime";

    private readonly TimeSpan _woodenChestRefreshTime;
    private readonly RestartableRoutine _woodenChestWait;
    private DateTime _lastWoodenChestCollectTime;

    /// <summary>Raised when the player has opened the free chest.</summary>
    public event Action? OpenedWoodenChestEvent;

    /// <summary>Provides the video that opens the free chest.</summary>
    public BaseAdsManager WoodenChestVideoAdsManager => _game.VideoAdsManager;

    public bool HasOpenableWoodenChest => CanOpenChest(TreasureChestType.Wooden);

    public DateTime WoodenChestRefreshTime => _lastWoodenChestCollectTime + _woodenChestRefreshTime;

    /// <summary>Negative when the free chest is due.</summary>
    public TimeSpan WoodenChestTimeRemaining => WoodenChestRefreshTime - AntiCheatDateTime.UtcNow;

    public bool WoodenChestTimeExpired => WoodenChestTimeRemaining <= TimeSpan.Zero;

    /// <summary>Shows a video, and then opens the free chest. Returns whether the video has started.</summary>
    public bool OpenWoodenChest()
    {
        if (!HasOpenableWoodenChest)
        {
            Log.Error("Cannot open wooden chest with video");
            return false;
        }
        ChestOpenIntentEvent?.Invoke();
        return WoodenChestVideoAdsManager.ShowAd(
            isWatched =>
            {
                // The player may have started two videos, but there is only one chest.
                if (!isWatched || !WoodenChestTimeExpired)
                    return;
                _lastWoodenChestCollectTime = AntiCheatDateTime.UtcNow;
                ShowPopup(GenerateRewards(TreasureChestType.Wooden, Currency.Invalid, isVideoWatched: true), isInActiveSequence: true);
                UpdateOpenableWoodenChest();
                _woodenChestWait.StartRoutine(restartIfPlaying: true);
                OpenedWoodenChestEvent?.Invoke();
            },
            VideoSource.OpenWoodenChest);
    }

    public string NotificationPlace => "chests";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (WoodenChestTimeRemaining > TimeSpan.Zero)
        {
            yield return new NotificationData(
                NotificationId.TreasureChests, NotificationChannelId.FreeRewards, (int)WoodenChestTimeRemaining.TotalSeconds,
                Localization.Key("notification_wooden_chest"));
        }
    }

    public void ShowNotificationPlace(Game game) => game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));

    private void UpdateOpenableWoodenChest() =>
        UpdateOpenableChest(TreasureChestType.Wooden, WoodenChestTimeExpired && WoodenChestVideoAdsManager.IsReady);

    private IEnumerator WaitForWoodenChest()
    {
        yield return new WaitUntilUTCDateTime(WoodenChestRefreshTime);
        UpdateOpenableWoodenChest();

        // Subscribers show the remaining time, so they must update although no video can open the chest now.
        if (!HasOpenableWoodenChest)
            ChestOpenableChangedEvent?.Invoke(TreasureChestType.Wooden);
    }

    private void TryGiveFreeWoodenChest()
    {
        if (_game.GameStats.NumberOfWoodenChestsOpened.Value > 0 || !_game.TutorialIntermediary.InitialTutorialFinished
            || _game.XPLevel.LastRewardedLevel < FreeWoodenChestLevel)
            return;
        _lastWoodenChestCollectTime = AntiCheatDateTime.UtcNow - _woodenChestRefreshTime;
        UpdateOpenableWoodenChest();
    }
}
