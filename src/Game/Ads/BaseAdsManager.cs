namespace Harborside.Game.Ads;

/// <summary>A place in the game that may show an ad now and then.</summary>
public abstract class BaseAdsManager
{
    /// <summary>It may have become ready, or no longer be.</summary>
    public event Action? AvailabilityChangedEvent;

    public virtual bool IsReady => false;

    /// <summary>Whether an ad is on screen now.</summary>
    /// <param name="callback">Told whether it was watched to its end; at once when none could be shown.</param>
    public virtual bool ShowAd(Action<bool>? callback, VideoSource source)
    {
        Log.Error($"[{GetType().Name}] Failed to show ad for {nameof(VideoSource)} '{source}'");
        callback?.Invoke(false);
        return false;
    }

    protected void FireAvailabilityChangedEvent() => AvailabilityChangedEvent?.Invoke();
}
