using Harborside.Game.Backend;

namespace Harborside.Game.Ads;

/// <summary>Shows films, and tells whether they were watched to their end.</summary>
public interface IAdProvider
{
    /// <summary>Our own films suit every kind. The data decide which is ever shown.</summary>
    bool Has(AdType type) => true;

    void Play(VideoSource source, Action<bool> onEnded);
}
