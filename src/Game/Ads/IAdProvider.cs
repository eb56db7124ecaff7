using Harborside.Game.Backend;

namespace Harborside.Game.Ads;

/// <summary>Shows films, and tells whether they were watched to their end.</summary>
public interface IAdProvider
{
    void Play(VideoSource source, Action<bool> onEnded);
}
