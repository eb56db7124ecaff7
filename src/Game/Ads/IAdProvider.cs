namespace Harborside.Game.Ads;

/// <summary>Plays videos, and reports whether they were watched to their end.</summary>
public interface IAdProvider
{
    void Play(VideoSource source, Action<bool> onEnded);
}
