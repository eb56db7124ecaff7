namespace Harborside.Game.Ads;

/// <summary>Where an ad comes from.</summary>
public enum AdProviderType
{
    AdMobInterstitial = 0,
    AdMobVideo = 1,
    Vungle = 2,
    AdMobRewardedInterstitial = 3,
    AdMobAppOpenAds = 4,

    /// <summary>The films of the game itself.</summary>
    EditorProvider = 5,
}

public enum AdState
{
    None = 0,
    Requesting = 1,
    Available = 2,
    Showing = 3,
}

/// <summary>Shows ads of one type.</summary>
public interface IAdProvider
{
    event Action<IAdProvider>? AvailabilityChangedEvent;

    AdProviderType AdProviderType { get; }

    AdState AdState { get; }

    /// <summary>Whether an ad can be shown now.</summary>
    bool IsReady { get; }

    /// <summary>Returns whether an ad has started.</summary>
    /// <param name="callback">Called once, when the ad has ended, with whether it was watched to its end.</param>
    bool ShowAd(VideoSource source, Action<bool> callback);
}
