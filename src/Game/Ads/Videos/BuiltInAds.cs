using System.Collections;

namespace Harborside.Game.Ads;

/// <summary>
/// The films of the game, as ads of every type. No ad service is connected, so there are no others. They are available while the game has a
/// screen, and report nothing to anybody.
/// </summary>
public sealed class BuiltInAds : IAdProviderGroup, IAdProvider
{
    private bool _isShowing;

    public event Action<IAdProvider>? AvailabilityChangedEvent;

    /// <summary>Plays the films; null while the game has no screen.</summary>
    public IVideoPlayer? VideoPlayer
    {
        get;
        set
        {
            field = value;
            AvailabilityChangedEvent?.Invoke(this);
        }
    }

    public AdProviderType AdProviderType => AdProviderType.EditorProvider;

    public AdState AdState => _isShowing ? AdState.Showing : VideoPlayer == null ? AdState.None : AdState.Available;

    public bool IsReady => AdState is AdState.Available;

    public bool HasCachedSuccessfully => true;

    public IAdProvider TryGetAdProvider(AdType type) => this;

    public bool ShowAd(VideoSource source, Action<bool> callback)
    {
        _isShowing = true;
        VideoPlayer!.Play(source, isWatched =>
        {
            _isShowing = false;
            callback(isWatched);
        });
        return true;
    }

    public IEnumerator StartCaching()
    {
        AvailabilityChangedEvent?.Invoke(this);
        yield break;
    }
}
