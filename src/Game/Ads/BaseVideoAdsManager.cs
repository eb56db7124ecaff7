namespace Harborside.Game.Ads;

/// <summary>Shows a film, and tells whether it was watched to its end.</summary>
public interface IVideoPlayer
{
    void Play(VideoSource source, Action<bool> onEnded);
}

/// <summary>A place for videos that bring the player something.</summary>
public class BaseVideoAdsManager : BaseAdsManager
{
    /// <summary>There is one while there is a screen.</summary>
    public IVideoPlayer? VideoPlayer
    {
        get;
        set
        {
            field = value;
            FireAvailabilityChangedEvent();
        }
    }

    public override bool IsReady => VideoPlayer != null;

    public override bool ShowAd(Action<bool>? callback, VideoSource source)
    {
        if (VideoPlayer == null)
            return base.ShowAd(callback, source);
        VideoPlayer.Play(source, isWatched => callback?.Invoke(isWatched));
        return true;
    }
}
