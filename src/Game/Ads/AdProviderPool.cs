using System.Collections;
using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>
/// Holds the providers of all ads, and lets each of them load an ad in advance. Only one ad runs at a time, and nothing may interrupt it.
/// </summary>
public sealed class AdProviderPool
{
    private const float RetryDurationIncrementSeconds = 10, MinRetryDurationSeconds = 120;

    private readonly RoutineRunner _routineRunner;
    private readonly CriticalProcesses _criticalProcesses;
    private readonly FeatureFlagProperties _flags;
    private readonly IReadOnlyList<IAdProviderGroup> _groups;
    private Routine? _caching;
    private float _retryDuration;
    private bool _hasConsent = true, _isShowing;

    public AdProviderPool(
        RoutineRunner routineRunner, CriticalProcesses criticalProcesses, FeatureFlagProperties flags, params IReadOnlyList<IAdProviderGroup> groups)
    {
        _routineRunner = routineRunner;
        _criticalProcesses = criticalProcesses;
        _flags = flags;
        _groups = groups;
        routineRunner.BeginRoutine(Initialize());
    }

    /// <summary>Raised when the player has received the reward of a video.</summary>
    public event Action? VideoRewardedEvent;

    /// <summary>Whether offers are also shown while no video is available.</summary>
    public bool ShowsOffersWithoutVideo => _flags.DisplayOfferEvenWhenNoAdIsAvailable;

    /// <summary>Whether an ad would interrupt nothing.</summary>
    public bool IsReady => !_criticalProcesses.HasCriticalProcess;

    public IReadOnlyList<IAdProvider> GetAdProviders(AdType type) => [.. _groups.Select(group => group.TryGetAdProvider(type)).OfType<IAdProvider>()];

    /// <summary>Loads an ad for each provider, and tries again until all have one.</summary>
    public void StartCaching()
    {
        _caching?.Stop();
        if (_hasConsent)
            _caching = _routineRunner.BeginRoutine(Cache());
    }

    /// <summary>Without the player's consent, no ads are loaded. The game's own films don't need any.</summary>
    public void UpdateConsent(bool hasConsent)
    {
        _hasConsent = hasConsent;
        foreach (var group in _groups)
            group.UpdateConsent(hasConsent);
        StartCaching();
    }

    /// <summary>Starts an ad. Returns whether that worked.</summary>
    /// <param name="callback">Called with whether the ad was watched to its end, but not if it couldn't be started.</param>
    public bool ShowAd(IAdProvider provider, Action<bool> callback, VideoSource source)
    {
        if (_isShowing || !provider.IsReady)
            return Refuse(_isShowing ? "Another ad is running" : "Ad provider is not ready");

        // Before the ad starts, because it may end before ShowAd returns.
        SetShowing(true);
        if (provider.ShowAd(source, OnEnded))
            return true;
        SetShowing(false);
        return Refuse($"{nameof(IAdProvider.ShowAd)} returned false");

        void OnEnded(bool isWatched)
        {
            SetShowing(false);
            callback(isWatched);
            if (isWatched)
                VideoRewardedEvent?.Invoke();
            StartCaching();
        }

        bool Refuse(string reason)
        {
            Log.Error(
                $"[{nameof(AdProviderPool)}] Failed to show ad for {nameof(VideoSource)} '{source}' and {nameof(IAdProvider)} "
                + $"'{provider.GetType().Name}': {reason}");
            return false;
        }
    }

    public void Release()
    {
        foreach (var group in _groups)
            group.Release();
    }

    private void SetShowing(bool isShowing)
    {
        _isShowing = isShowing;
        if (isShowing)
            _criticalProcesses.RegisterCriticalProcess(this);
        else
            _criticalProcesses.UnregisterCriticalProcess(this);
    }

    private IEnumerator Initialize()
    {
        foreach (var group in _groups)
            yield return group.Initialize();
        StartCaching();
    }

    private IEnumerator Cache()
    {
        while (true)
        {
            foreach (var group in _groups)
                yield return group.StartCaching();
            if (_groups.All(group => group.HasCachedSuccessfully))
                break;
            _retryDuration = Math.Max(_retryDuration + RetryDurationIncrementSeconds, MinRetryDurationSeconds);
            yield return new WaitRealSeconds(_retryDuration);
        }
        _retryDuration = 0;
    }
}
