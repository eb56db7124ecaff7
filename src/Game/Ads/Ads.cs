using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>All places of one game that may show a film.</summary>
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
        VideoAds1Manager = new BaseVideoAdsManager(Place("VideoAds1Manager", properties.VideoAds1), popupManager);
        VideoAds2Manager = new BaseVideoAdsManager(Place("VideoAds2Manager", properties.VideoAds2), popupManager);
        VideoAds3Manager = new BaseVideoAdsManager(Place("VideoAds3Manager", properties.VideoAds3), popupManager);
        RewardedInterstitialManager =
            new RewardedInterstitialAdsManager(Place("RewardedInterstitialManager", properties.RewardedInterstitial));
        RewardedInterstitialLevelUpManager =
            new RewardedInterstitialAdsManager(Place("RewardedInterstitialLevelUpManager", properties.RewardedInterstitialLevelUp));
        AppOpenAdsManager = new AppOpenAdsManager(Place("AppOpenAdsManager", properties.AppOpen));
        InterstitialAdsManager = new InterstitialAdsManager(properties.Interstitial, AdProviderPool, gameStats);
        _stored =
        [
            ("VideoAds1Manager", VideoAds1Manager), ("VideoAds2Manager", VideoAds2Manager), ("VideoAds3Manager", VideoAds3Manager),
            ("RewardedInterstitialManager", RewardedInterstitialManager),
            ("RewardedInterstitialLevelUpManager", RewardedInterstitialLevelUpManager), ("AppOpenAdsManager", AppOpenAdsManager),
        ];

        AdPlacement Place(string key, VideoAdsProperties rules) =>
            new(storage.GetStorageDict(key), rules, AdProviderPool, routineRunner, gameStats);
    }

    public AdProviderPool AdProviderPool { get; }

    /// <summary>For offers on the HUD and buildings of friends.</summary>
    public BaseVideoAdsManager VideoAds1Manager { get; }

    /// <summary>For waits on islands.</summary>
    public BaseVideoAdsManager VideoAds2Manager { get; }

    /// <summary>For daily rewards, chests and the wheel.</summary>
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
