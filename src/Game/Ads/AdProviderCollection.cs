namespace Harborside.Game.Ads;

/// <summary>The providers of one type of ads. They take turns at random.</summary>
public sealed class AdProviderCollection
{
    private readonly AdProviderPool _pool;
    private readonly List<IAdProvider> _providers;

    public AdProviderCollection(AdProviderPool pool, AdType type)
    {
        (_pool, _providers) = (pool, [.. pool.GetAdProviders(type)]);
        foreach (var provider in _providers)
            provider.AvailabilityChangedEvent += _ => AvailabilityChangedEvent?.Invoke();
    }

    public event Action? AvailabilityChangedEvent;

    public bool IsReady => _pool.IsReady && _providers.Exists(provider => provider.IsReady);

    /// <summary>Starts an ad. Returns whether that worked.</summary>
    /// <param name="callback">Called with whether the ad was watched to its end. If it can't be started, called at once.</param>
    public bool ShowAd(Action<bool> callback, VideoSource source)
    {
        if (IsReady)
        {
            var next = _providers.Find(provider => provider.IsReady)!;
            _providers.ShuffleNonAlloc();
            if (_pool.ShowAd(next, callback, source))
                return true;
        }
        else
        {
            Log.Error(
                $"[{nameof(AdProviderCollection)}] Failed to show ad for {nameof(VideoSource)} '{source}': {nameof(AdProviderCollection)} is not ready");
        }
        callback(false);
        return false;
    }
}
