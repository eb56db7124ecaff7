using Harborside.Game.Ads;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Films that end when the test says so, the first one first.</summary>
internal sealed class ManualAdProvider : IAdProvider
{
    private readonly Queue<Action<bool>> _running = [];

    public void Play(VideoSource source, Action<bool> onEnded) => _running.Enqueue(onEnded);

    public void End(bool isWatched) => _running.Dequeue()(isWatched);
}
