using Harborside.Game.Ads;

namespace Harborside.Game.Tests.Economy;

/// <summary>Shows videos that end when the test calls <see cref="Finish"/>.</summary>
internal sealed class TestVideos : BaseVideoAdsManager
{
    private Action<bool>? _callback;

    public bool IsAvailable { get; set; }

    public override bool IsReady => IsAvailable;

    public override bool ShowAd(Action<bool>? callback, VideoSource source)
    {
        if (!IsAvailable)
            return base.ShowAd(callback, source);
        _callback = callback;
        return true;
    }

    public void Finish(bool isWatched) => _callback?.Invoke(isWatched);
}
