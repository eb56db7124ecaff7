using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>Features that the game data or a server switches on or off for a session.</summary>
[BalancePropertyClass("featureFlags", IsBaseKey = true)]
public sealed class FeatureFlagProperties(IPropertyDictionary flags) : ICutTimeInHalfProperties, IPropertyGroup<FeatureFlagProperties>
{
    [BalanceProperty("cashBuildingsForGoldAfterMaxEnabled")]
    public PersistentProperty<bool> CashBuildingsForGoldAfterMaxEnabled { get; } = new(flags, "cashBuildingsForGoldAfterMaxEnabled");

    [BalanceProperty("instantlyBuyTreasureChestEnabled")]
    public PersistentProperty<bool> InstantlyBuyTreasureChestEnabled { get; } = new(flags, "instantlyBuyTreasureChestEnabled");

    [BalanceProperty("buildingPropertyPreviewInShop")]
    public PersistentProperty<bool> BuildingPropertyPreviewInShop { get; } = new(flags, "buildingPropertyPreviewInShop");

    [BalanceProperty("currenciesTraderEnabled")]
    public PersistentProperty<bool> CurrenciesTraderEnabled { get; } = new(flags, "currenciesTraderEnabled");

    [BalanceProperty("hudVideoEnabled")]
    public PersistentProperty<bool> HUDVideoButtonEnabled { get; } = new(flags, "hudVideoEnabled");

    [BalanceProperty("comeBackRewardNotificationsEnabled")]
    public PersistentProperty<bool> ComeBackRewardNotificationsEnabled { get; } = new(flags, "comeBackRewardNotificationsEnabled");

    [BalanceProperty("nativeSharingButtonsEnabled")]
    public PersistentProperty<bool> NativeSharingButtonsEnabled { get; } = new(flags, "nativeSharingButtonsEnabled");

    [BalanceProperty("sessionRestarterEnabled")]
    public PersistentProperty<bool> SessionRestarterEnabled { get; } = new(flags, "sessionRestarterEnabled");

    [BalanceProperty("quickBuildEnabled")]
    public PersistentProperty<bool> QuickBuildEnabled { get; } = new(flags, "quickBuildEnabled");

    [BalanceProperty("decorationsInstantAutoFinishConstruction")]
    public PersistentProperty<bool> DecorationsInstantAutoFinishConstruction { get; } = new(flags, "decorationsInstantAutoFinishConstruction");

    [BalanceProperty("rareDecorationsEnabled")]
    public PersistentProperty<bool> RareDecorationsEnabled { get; } = new(flags, "rareDecorationsEnabled");

    [BalanceProperty("welcomeSceneEnabled")]
    public PersistentProperty<bool> WelcomeSceneEnabled { get; } = new(flags, "welcomeSceneEnabled");

    [BalanceProperty("wheelOfFortuneDoubleRewardsWithVideoEnabled")]
    public PersistentProperty<bool> WheelOfFortuneDoubleRewardsWithVideoEnabled { get; } = new(flags, "wheelOfFortuneDoubleRewardsWithVideoEnabled");

    [BalanceProperty("displayOfferEvenWhenNoAdIsAvailable")]
    public PersistentProperty<bool> DisplayOfferEvenWhenNoAdIsAvailable { get; } = new(flags, "displayOfferEvenWhenNoAdIsAvailable");

    [BalanceProperty("cutTimeInHalfConstructingEnabled")]
    public PersistentProperty<bool> CutTimeInHalfConstructingEnabled { get; } = new(flags, "cutTimeInHalfConstructingEnabled");

    [BalanceProperty("cutTimeInHalfConstructingPopupEnabled")]
    public PersistentProperty<bool> CutTimeInHalfConstructingPopupEnabled { get; } = new(flags, "cutTimeInHalfConstructingPopupEnabled");

    [BalanceProperty("cutTimeInHalfUpgradingEnabled")]
    public PersistentProperty<bool> CutTimeInHalfUpgradingEnabled { get; } = new(flags, "cutTimeInHalfUpgradingEnabled");

    [BalanceProperty("cutTimeInHalfUpgradingPopupEnabled")]
    public PersistentProperty<bool> CutTimeInHalfUpgradingPopupEnabled { get; } = new(flags, "cutTimeInHalfUpgradingPopupEnabled");

    [BalanceProperty("cutTimeInHalfIslandUnlockEnabled")]
    public PersistentProperty<bool> CutTimeInHalfIslandUnlockEnabled { get; } = new(flags, "cutTimeInHalfIslandUnlockEnabled");

    [BalanceProperty("simpleRateUsPopupEnabled")]
    public PersistentProperty<bool> SimpleRateUsPopupEnabled { get; } = new(flags, "simpleRateUsPopupEnabled");

    [BalanceProperty("buildingPackShopTabEnabled")]
    public PersistentProperty<bool> BuildingPackShopTabEnabled { get; } = new(flags, "buildingPackShopTabEnabled");

    [BalanceProperty("shopPopupFilterToggleEnabled")]
    public PersistentProperty<bool> ShopPopupFilterToggleEnabled { get; } = new(flags, "shopPopupFilterToggleEnabled");

    public static FeatureFlagProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("featureFlags"));
}
