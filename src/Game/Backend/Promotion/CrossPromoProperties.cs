using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

public sealed class CrossPromoProperties(IPropertyDictionary group) : IPropertyGroup<CrossPromoProperties>
{
    public bool InterstitialAdsEnabled { get; } = group.GetProperty<bool>("interstitialAdsEnabled");

    public bool WelcomeSceneIconsEnabled { get; } = group.GetProperty<bool>("welcomeSceneIconsEnabled");

    public float TimeBetweenPopupSeconds { get; } = group.GetProperty<float>("timeBetweenPopupSeconds");

    /// <summary>How long after the start of a game no popup with an ad is shown.</summary>
    public float TimeSinceLevelLoadSeconds { get; } = group.GetProperty<float>("timeSinceBeginLevelSeconds");

    public int MinimumLevel { get; } = group.GetProperty<int>("minimumLevel");

    public static CrossPromoProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("crossPromo"));
}
