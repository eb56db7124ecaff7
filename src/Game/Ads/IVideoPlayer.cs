using Harborside.Game.Backend;

namespace Harborside.Game.Ads;

/// <summary>Shows films, and tells whether they were watched to their end.</summary>
public interface IVideoPlayer
{
    /// <summary>Nobody pays for interruptions, so there are only films that the player asked for, and none that starts by itself.</summary>
    bool Has(AdType type) => type is AdType.Video;

    void Play(VideoSource source, Action<bool> onEnded);
}
