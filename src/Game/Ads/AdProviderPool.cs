using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>
/// Connects the ad placements with the provider of the videos. Only one video runs at a time, and nothing may interrupt it.
/// </summary>
public sealed class AdProviderPool(CriticalProcesses criticalProcesses, FeatureFlagProperties flags)
{
    public event Action? AvailabilityChangedEvent;

    /// <summary>Raised when the player has received the reward of a video.</summary>
    public event Action? VideoRewardedEvent;

    /// <summary>The provider of the videos; null while the game has no screen.</summary>
    public IAdProvider? VideoPlayer
    {
        get;
        set
        {
            field = value;
            AvailabilityChangedEvent?.Invoke();
        }
    }

    /// <summary>Whether offers are also shown while no video is available.</summary>
    public bool ShowsOffersWithoutVideo => flags.DisplayOfferEvenWhenNoAdIsAvailable;

    public bool IsReady => !criticalProcesses.HasCriticalProcess && VideoPlayer != null;

    /// <param name="callback">Called with whether the video was watched to its end.</param>
    public void ShowAd(VideoSource source, Action<bool> callback)
    {
        criticalProcesses.RegisterCriticalProcess(this);
        VideoPlayer!.Play(source, isWatched =>
        {
            criticalProcesses.UnregisterCriticalProcess(this);
            callback(isWatched);
            if (isWatched)
                VideoRewardedEvent?.Invoke();
            AvailabilityChangedEvent?.Invoke();
        });
    }
}
