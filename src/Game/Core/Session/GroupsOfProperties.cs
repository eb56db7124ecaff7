using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game;

/// <summary>The groups of game data that the town reads. Those of features are listed beside them, such as those of the shop.</summary>
public static class GroupsOfProperties
{
    extension(Properties properties)
    {
        public AccessoryPropertiesList AccessoryPropertiesList => properties.Get<AccessoryPropertiesList>();

        public IReadOnlyList<DeepLinkRewardProperties> AllDeepLinkingRewardProperties => properties.Get<DeepLinkProperties>().Rewards;

        public VideoAdsProperties AppOpenAdsProperties => properties.Get<AdsProperties>().AppOpen;

        public BuildingPropertiesList BuildingPropertiesList => properties.Get<BuildingPropertiesList>();

        public BuildingWarehouseProperties BuildingWarehouseProperties => properties.Get<BuildingWarehouseProperties>();

        public BuildingXpSourcesProperties BuildingXpSourcesProperties => properties.Get<BuildingXpSourcesProperties>();

        public ComeBackNotificationProperties ComeBackNotificationProperties => properties.Get<ComeBackNotificationProperties>();

        public CrossPromoProperties CrossPromoProperties => properties.Get<CrossPromoProperties>();

        public CurrenciesTraderProperties CurrenciesTraderProperties => properties.Get<CurrenciesTraderProperties>();

        public CurrencyConversionsProperties CurrencyConversionsProperties => properties.Get<CurrencyConversionsProperties>();

        public DailyFirstAppOpenTrackerProperties DailyFirstAppOpenTrackerProperties => properties.Get<DailyFirstAppOpenTrackerProperties>();

        public DailyProgressManagerProperties DailyProgressManagerProperties => properties.Get<DailyProgressManagerProperties>();

        public ExpansionCostProperties ExpansionCostProperties => properties.Get<ExpansionCostProperties>();

        public FeatureFlagProperties FeatureFlagProperties => properties.Get<FeatureFlagProperties>();

        public GoldCostBucketsProperties GoldCostBucketsProperties => properties.Get<GoldCostBucketsProperties>();

        public HUDProperties HUDProperties => properties.Get<HUDProperties>();

        public HUDVideoButtonProperties HUDVideoButtonProperties => properties.Get<HUDVideoButtonProperties>();

        public InterstitialAdsProperties InterstitialAdsProperties => properties.Get<AdsProperties>().Interstitial;

        public IslandPropertiesList IslandPropertiesList => properties.Get<IslandPropertiesList>();

        public MultiplierProperties MultiplierProperties => properties.Get<MultiplierProperties>();

        public NativeSharingButtonProperties NativeSharingButtonProperties => properties.Get<NativeSharingButtonProperties>();

        public NewsletterProperties NewsletterProperties => properties.Get<NewsletterProperties>();

        public PerformanceMonitorProperties PerformanceMonitorProperties => properties.Get<PerformanceMonitorProperties>();

        public PhotoModeProperties PhotoModeProperties => properties.Get<PhotoModeProperties>();

        public RatingRequesterProperties RatingRequesterProperties => properties.Get<RatingRequesterProperties>();

        public RewardedInterstitialAdsProperties RewardedInterstitialLevelUpProperties => properties.Get<AdsProperties>().RewardedInterstitialLevelUp;

        public RewardedInterstitialAdsProperties RewardedInterstitialProperties => properties.Get<AdsProperties>().RewardedInterstitial;

        public RoadsManagerProperties RoadsManagerProperties => properties.Get<RoadsManagerProperties>();

        public SessionRestarterProperties SessionRestarterProperties => properties.Get<SessionRestarterProperties>();

        public SplashScreenTriggerProperties SplashScreenTriggerProperties => properties.Get<SplashScreenTriggerProperties>();

        public StartingCurrenciesProperties StartingCurrenciesProperties => properties.Get<StartingCurrenciesProperties>();

        public VideoAdsProperties VideoAds1Properties => properties.Get<AdsProperties>().VideoAds1;

        public VideoAdsProperties VideoAds2Properties => properties.Get<AdsProperties>().VideoAds2;

        public VideoAdsProperties VideoAds3Properties => properties.Get<AdsProperties>().VideoAds3;

        public WalkerBalloonSpawnerProperties WalkerBalloonSpawnerProperties => properties.Get<WalkerBalloonSpawnerProperties>();

        public WalkerPropertiesList WalkerPropertiesList => properties.Get<WalkerPropertiesList>();

        public WeatherManagerProperties WeatherManagerProperties => properties.Get<WeatherManagerProperties>();

        public WelcomeSceneSocialButtonsProperties WelcomeSceneSocialButtonsProperties => properties.Get<WelcomeSceneSocialButtonsProperties>();

        public XPLevelsProperties XPLevelsProperties => properties.Get<XPLevelsProperties>();
    }
}
