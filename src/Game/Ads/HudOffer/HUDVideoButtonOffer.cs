using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>An offer in the HUD: some currency for watching a video. It expires after a while.</summary>
public sealed class HUDVideoButtonOffer(
    Currency reward, DateTime expireTime, BaseVideoAdsManager videoAdsManager, UncollectedRewards uncollectedRewards)
    : IStorable
{
    private const string RewardKey = "Reward";
    private const string ExpireTimeKey = "ExpireTime";

    private bool _isCollected;

    public HUDVideoButtonOffer(StorageDictionary storage, BaseVideoAdsManager videoAdsManager, UncollectedRewards uncollectedRewards)
        : this(
            storage.GetModelOrDefault(RewardKey, node => new Currency(node)), storage.GetDateTime(ExpireTimeKey, AntiCheatDateTime.UtcNow),
            videoAdsManager, uncollectedRewards)
    {
    }

    /// <summary>Raised when <see cref="IsVisible"/> may have changed.</summary>
    public event Action? IsVisibleChangedEvent
    {
        add => videoAdsManager.AvailabilityChangedEvent += value;
        remove => videoAdsManager.AvailabilityChangedEvent -= value;
    }

    /// <summary>Raised when the player has watched the video.</summary>
    public event Action<HUDVideoButtonOffer>? RewardCollectedEvent;

    public Currency Reward => reward;

    /// <summary>The text of the reward, with its amount.</summary>
    public ILocalizedString Gain { get; } = Localization.Format(
        "{0} {1}", Localization.Integer(reward.Value), CurrencySpriteAssetCollection.GetAsset(reward).GetLocalization(reward.Value));

    public DateTime ExpireTime => expireTime;

    public bool HasExpired => _isCollected || expireTime < AntiCheatDateTime.UtcNow;

    public bool IsVisible => !HasExpired && videoAdsManager.IsReady;

    /// <summary>Creates an offer with a random amount.</summary>
    public static HUDVideoButtonOffer CreateNew(
        HUDVideoButtonRewardProperties properties, double durationSeconds, BaseVideoAdsManager videoAdsManager, UncollectedRewards uncollectedRewards) =>
        CreateNew(
            properties.CurrencyType.ToCurrencyType(), properties.MinimumAmount, properties.MaximumAmount, durationSeconds, videoAdsManager,
            uncollectedRewards);

    /// <param name="maximum">The amount is lower, unless both limits are equal.</param>
    /// <inheritdoc cref="CreateNew(HUDVideoButtonRewardProperties, double, BaseVideoAdsManager, UncollectedRewards)"/>
    public static HUDVideoButtonOffer CreateNew(
        CurrencyType type, int minimum, int maximum, double durationSeconds, BaseVideoAdsManager videoAdsManager, UncollectedRewards uncollectedRewards) =>
        new(
            new Currency(type, GameRandom.Shared.Next(minimum, Math.Max(minimum + 1, maximum))), AntiCheatDateTime.UtcNow.AddSeconds(durationSeconds),
            videoAdsManager, uncollectedRewards);

    public void WatchVideo()
    {
        if (_isCollected)
            return;
        AdAnalyticsEvents.HUDVideoButtonClicked();
        videoAdsManager.ShowAdWithConfirmation(
            OnWatched, VideoSource.HUDVideoButton, Gain, Localization.Key("watch_video_for_reward"),
            CurrencySpriteAssetCollection.GetCurrencySprite(reward, CurrencySpriteType.Special)!);
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(RewardKey, reward);
        storage.SetDateTime(ExpireTimeKey, expireTime);
        return storage;
    }

    private void OnWatched(bool isWatched)
    {
        if (!isWatched || _isCollected)
            return;
        _isCollected = true;
        uncollectedRewards.Give(new Reward(reward), CurrenciesEarnedReason.HUDVideoButton, BuildingObtainSource.HUDVideoButton);
        RewardCollectedEvent?.Invoke(this);
    }
}
