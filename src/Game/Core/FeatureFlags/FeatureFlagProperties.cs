using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>Features that the game data or a server switches on or off for a session.</summary>
public sealed class FeatureFlagProperties(IPropertyDictionary flags) : ICutTimeInHalfProperties, IPropertyGroup<FeatureFlagProperties>
{
    public bool CashBuildingsForGoldAfterMaxEnabled { get; } = flags.GetProperty<bool>("cashBuildingsForGoldAfterMaxEnabled");

    public bool InstantlyBuyTreasureChestEnabled { get; } = flags.GetProperty<bool>("instantlyBuyTreasureChestEnabled");

    public bool BuildingPropertyPreviewInShop { get; } = flags.GetProperty<bool>("buildingPropertyPreviewInShop");

    public bool CurrenciesTraderEnabled { get; } = flags.GetProperty<bool>("currenciesTraderEnabled");

    public bool HUDVideoButtonEnabled { get; } = flags.GetProperty<bool>("hudVideoEnabled");

    public bool ComeBackRewardNotificationsEnabled { get; } = flags.GetProperty<bool>("comeBackRewardNotificationsEnabled");

    public bool NativeSharingButtonsEnabled { get; } = flags.GetProperty<bool>("nativeSharingButtonsEnabled");

    public bool SessionRestarterEnabled { get; } = flags.GetProperty<bool>("sessionRestarterEnabled");

    public bool QuickBuildEnabled { get; } = flags.GetProperty<bool>("quickBuildEnabled");

    public bool DecorationsInstantAutoFinishConstruction { get; } = flags.GetProperty<bool>("decorationsInstantAutoFinishConstruction");

    public bool RareDecorationsEnabled { get; } = flags.GetProperty<bool>("rareDecorationsEnabled");

    public bool WelcomeSceneEnabled { get; } = flags.GetProperty<bool>("welcomeSceneEnabled");

    public bool WheelOfFortuneDoubleRewardsWithVideoEnabled { get; } = flags.GetProperty<bool>("wheelOfFortuneDoubleRewardsWithVideoEnabled");

    public bool DisplayOfferEvenWhenNoAdIsAvailable { get; } = flags.GetProperty<bool>("displayOfferEvenWhenNoAdIsAvailable");

    public bool CutTimeInHalfConstructingEnabled { get; } = flags.GetProperty<bool>("cutTimeInHalfConstructingEnabled");

    public bool CutTimeInHalfConstructingPopupEnabled { get; } = flags.GetProperty<bool>("cutTimeInHalfConstructingPopupEnabled");

    public bool CutTimeInHalfUpgradingEnabled { get; } = flags.GetProperty<bool>("cutTimeInHalfUpgradingEnabled");

    public bool CutTimeInHalfUpgradingPopupEnabled { get; } = flags.GetProperty<bool>("cutTimeInHalfUpgradingPopupEnabled");

    public bool CutTimeInHalfIslandUnlockEnabled { get; } = flags.GetProperty<bool>("cutTimeInHalfIslandUnlockEnabled");

    public bool SimpleRateUsPopupEnabled { get; } = flags.GetProperty<bool>("simpleRateUsPopupEnabled");

    public bool BuildingPackShopTabEnabled { get; } = flags.GetProperty<bool>("buildingPackShopTabEnabled");

    public bool ShopPopupFilterToggleEnabled { get; } = flags.GetProperty<bool>("shopPopupFilterToggleEnabled");

    public static FeatureFlagProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("featureFlags"));
}
