using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>Stands between the places that offer films and the one who shows them. One film runs at a time, and nothing may interrupt it.</summary>
public sealed class AdProviderPool(CriticalProcesses criticalProcesses, FeatureFlagProperties flags)
{
    public event Action? AvailabilityChangedEvent;

    /// <summary>Somebody has just been given what a film brings.</summary>
    public event Action? FilmPaidEvent;

    /// <summary>There is one while there is a screen.</summary>
    public IAdProvider? VideoPlayer
    {
        get;
        set
        {
            field = value;
            AvailabilityChangedEvent?.Invoke();
        }
    }

    /// <summary>Whether the player is shown what a film would bring while there is none.</summary>
    public bool ShowsOffersWithoutFilm => flags.DisplayOfferEvenWhenNoAdIsAvailable;

    public bool IsReady => !criticalProcesses.HasCriticalProcess && VideoPlayer != null;

    /// <param name="callback">Told whether the film was watched to its end.</param>
    public void ShowAd(VideoSource source, Action<bool> callback)
    {
        criticalProcesses.RegisterCriticalProcess(this);
        VideoPlayer!.Play(source, isWatched =>
        {
            criticalProcesses.UnregisterCriticalProcess(this);
            callback(isWatched);
            if (isWatched)
                FilmPaidEvent?.Invoke();
            AvailabilityChangedEvent?.Invoke();
        });
    }
}
