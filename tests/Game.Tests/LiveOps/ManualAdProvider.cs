using Harborside.Game.Ads;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Shows videos that end when the test calls <see cref="End"/>, in the order in which they started.</summary>
internal sealed class ManualAdProvider : IVideoPlayer
{
    private readonly Queue<Action<bool>> _running = [];

    public void Play(VideoSource source, Action<bool> onEnded) => _running.Enqueue(onEnded);

    public void End(bool isWatched) => _running.Dequeue()(isWatched);
}
