using Harborside.Game.Backend;

namespace Harborside.Game.Ads;

/// <summary>Shows films, and tells whether they were watched to their end.</summary>
public interface IAdProvider
{
    /// <summary>Nobody pays for interruptions, so there are only films that bring the player something.</summary>
    bool Has(AdType type) => type is AdType.Video or AdType.RewardedInterstitial;

    void Play(VideoSource source, Action<bool> onEnded);
}
