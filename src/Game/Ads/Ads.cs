using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>All ad placements of a game.</summary>
public sealed class Ads : IStorable
{
    private readonly StorageDictionary _storage;
    private readonly List<(string Key, BaseAdsManager Manager)> _stored = [];

    public Ads(
        StorageDictionary storage, AdsProperties properties, FeatureFlagProperties flags, RoutineRunner routineRunner,
        CriticalProcesses criticalProcesses, PopupManager popupManager, GameStats gameStats)
    {
        _storage = storage;
        AdProviderPool = new AdProviderPool(routineRunner, criticalProcesses, flags, BuiltInAds);
        VideoAds1Manager = Keep("VideoAds1Manager", properties.VideoAds1, placement => new VideoAds1Manager(placement, popupManager));
        VideoAds2Manager = Keep("VideoAds2Manager", properties.VideoAds2, placement => new VideoAds2Manager(placement, popupManager));
        VideoAds3Manager = Keep("VideoAds3Manager", properties.VideoAds3, placement => new VideoAds3Manager(placement, popupManager));
        RewardedInterstitialManager = Keep(
            "RewardedInterstitialManager", properties.RewardedInterstitial, placement => new RewardedInterstitialAdsManager(placement));
        RewardedInterstitialLevelUpManager = Keep(
            "RewardedInterstitialLevelUpManager", properties.RewardedInterstitialLevelUp, placement => new RewardedInterstitialAdsManager(placement));
        AppOpenAdsManager = Keep("AppOpenAdsManager", properties.AppOpen, placement => new AppOpenAdsManager(placement));
        InterstitialAdsManager = new InterstitialAdsManager(properties.Interstitial, AdProviderPool, gameStats);

        T Keep<T>(string key, VideoAdsProperties limits, Func<AdPlacement, T> create)
            where T : BaseAdsManager
        {
            var manager = create(new AdPlacement(storage.GetStorageDict(key), limits, AdProviderPool, routineRunner, gameStats));
            _stored.Add((key, manager));
            return manager;
        }
    }

    public BuiltInAds BuiltInAds { get; } = new();

    public AdProviderPool AdProviderPool { get; }

    /// <summary>Used by the offers of the HUD and by friends' buildings.</summary>
    public VideoAds1Manager VideoAds1Manager { get; }

    /// <summary>Used to shorten waiting times on islands.</summary>
    public VideoAds2Manager VideoAds2Manager { get; }

    /// <summary>Used by daily rewards, chests and the wheel of fortune.</summary>
    public VideoAds3Manager VideoAds3Manager { get; }

    public RewardedInterstitialAdsManager RewardedInterstitialManager { get; }

    public RewardedInterstitialAdsManager RewardedInterstitialLevelUpManager { get; }

    public AppOpenAdsManager AppOpenAdsManager { get; }

    public InterstitialAdsManager InterstitialAdsManager { get; }

    public void ApplicationPaused(bool isPaused) => AppOpenAdsManager.ApplicationPause(isPaused);

    public void Release() => AdProviderPool.Release();

    public StorageDictionary Serialize()
    {
        foreach (var (key, manager) in _stored)
            _storage.Set(key, manager);
        return _storage;
    }
}
