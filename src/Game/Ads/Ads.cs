using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>All ad placements of a game.</summary>
public sealed class Ads : IStorable
{
    private readonly StorageDictionary _storage;
    private readonly IReadOnlyList<(string Key, BaseAdsManager Manager)> _stored;

    public Ads(
        StorageDictionary storage, AdsProperties properties, FeatureFlagProperties flags, RoutineRunner routineRunner,
        CriticalProcesses criticalProcesses, PopupManager popupManager, GameStats gameStats)
    {
        _storage = storage;
        AdProviderPool = new AdProviderPool(criticalProcesses, flags);
        VideoAds1Manager = new BaseVideoAdsManager(CreatePlacement("VideoAds1Manager", properties.VideoAds1), popupManager);
        VideoAds2Manager = new BaseVideoAdsManager(CreatePlacement("VideoAds2Manager", properties.VideoAds2), popupManager);
        VideoAds3Manager = new BaseVideoAdsManager(CreatePlacement("VideoAds3Manager", properties.VideoAds3), popupManager);
        RewardedInterstitialManager =
            new RewardedInterstitialAdsManager(CreatePlacement("RewardedInterstitialManager", properties.RewardedInterstitial));
        RewardedInterstitialLevelUpManager =
            new RewardedInterstitialAdsManager(
                CreatePlacement("RewardedInterstitialLevelUpManager", properties.RewardedInterstitialLevelUp));
        AppOpenAdsManager = new AppOpenAdsManager(CreatePlacement("AppOpenAdsManager", properties.AppOpen));
        InterstitialAdsManager = new InterstitialAdsManager(properties.Interstitial, AdProviderPool, gameStats);
        _stored =
        [
            ("VideoAds1Manager", VideoAds1Manager), ("VideoAds2Manager", VideoAds2Manager), ("VideoAds3Manager", VideoAds3Manager),
            ("RewardedInterstitialManager", RewardedInterstitialManager),
            ("RewardedInterstitialLevelUpManager", RewardedInterstitialLevelUpManager), ("AppOpenAdsManager", AppOpenAdsManager),
        ];

        AdPlacement CreatePlacement(string key, VideoAdsProperties limits) =>
            new(storage.GetStorageDict(key), limits, AdProviderPool, routineRunner, gameStats);
    }

    public AdProviderPool AdProviderPool { get; }

    /// <summary>Used by the offers of the HUD and by friends' buildings.</summary>
    public BaseVideoAdsManager VideoAds1Manager { get; }

    /// <summary>Used to shorten waiting times on islands.</summary>
    public BaseVideoAdsManager VideoAds2Manager { get; }

    /// <summary>Used by daily rewards, chests and the wheel of fortune.</summary>
    public BaseVideoAdsManager VideoAds3Manager { get; }

    public RewardedInterstitialAdsManager RewardedInterstitialManager { get; }

    public RewardedInterstitialAdsManager RewardedInterstitialLevelUpManager { get; }

    public AppOpenAdsManager AppOpenAdsManager { get; }

    public InterstitialAdsManager InterstitialAdsManager { get; }

    public StorageDictionary Serialize()
    {
        foreach (var (key, manager) in _stored)
            _storage.Set(key, manager);
        return _storage;
    }
}
