using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

[BalancePropertyClass("crossPromo", IsBaseKey = true)]
public sealed class CrossPromoProperties(IPropertyDictionary group) : IPropertyGroup<CrossPromoProperties>
{
    [BalanceProperty("interstitialAdsEnabled")]
    public bool InterstitialAdsEnabled { get; } = group.GetProperty<bool>("interstitialAdsEnabled");

    [BalanceProperty("welcomeSceneIconsEnabled")]
    public bool WelcomeSceneIconsEnabled { get; } = group.GetProperty<bool>("welcomeSceneIconsEnabled");

    [BalanceProperty("timeBetweenPopupSeconds")]
    public float TimeBetweenPopupSeconds { get; } = group.GetProperty<float>("timeBetweenPopupSeconds");

    /// <summary>How long after the start of a game no popup with an ad is shown.</summary>
    [BalanceProperty("timeSinceBeginLevelSeconds")]
    public float TimeSinceLevelLoadSeconds { get; } = group.GetProperty<float>("timeSinceBeginLevelSeconds");

    [BalanceProperty("minimumLevel")]
    public int MinimumLevel { get; } = group.GetProperty<int>("minimumLevel");

    public static CrossPromoProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("crossPromo"));
}
