namespace Harborside.Game.Ads;

/// <summary>Plays the films of the game, and reports whether they were watched to their end.</summary>
public interface IVideoPlayer
{
    void Play(VideoSource source, Action<bool> onEnded);
}
