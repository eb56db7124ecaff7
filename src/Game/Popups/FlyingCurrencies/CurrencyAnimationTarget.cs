using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The target of flying pictures. The view that displays the amount adds the value of each picture when it arrives.</summary>
public sealed class CurrencyAnimationTarget(Component destination) : Component
{
    // Plays whenever a picture arrives.
    private readonly Tweener _jump = destination.Bounce();
    private int _flyingCount;

    /// <summary>Raised with true when the first picture starts, and with false when all have arrived.</summary>
    public event Action<bool>? FlyingCurrencyPlayingChangedEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyStartedPlayingEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyFinishedPlayingEvent;

    /// <summary>The view to which the pictures fly.</summary>
    public Component Destination => destination;

    public bool IsFlyingObjectPlaying => _flyingCount > 0;

    /// <summary>Whether the player will see the target. A hidden region of the HUD appears when a picture flies to it.</summary>
    public bool IsAvailable => Object.IsActiveInScene || Object.GetInParents<HUDRegion>() != null;

    public static CurrencyAnimationTarget Create(Component view, Component destination) =>
        view.Object.Add(new CurrencyAnimationTarget(destination));

    internal void FlyingCurrencyStartedPlaying(FlyingObjectData data)
    {
        _flyingCount++;
        FlyingCurrencyStartedPlayingEvent?.Invoke(data);
        if (_flyingCount == 1)
            FlyingCurrencyPlayingChangedEvent?.Invoke(true);
    }

    /// <param name="wasAwaited">Whether the picture flew to this target. Other targets that display the same amount are notified as
    /// well.</param>
    internal void FlyingCurrencyFinishedPlaying(FlyingObjectData data, bool wasAwaited)
    {
        if (Object.IsActiveInScene)
            _jump.PlayFromStart();
        FlyingCurrencyFinishedPlayingEvent?.Invoke(data);
        if (wasAwaited && --_flyingCount == 0)
            FlyingCurrencyPlayingChangedEvent?.Invoke(false);
    }
}
