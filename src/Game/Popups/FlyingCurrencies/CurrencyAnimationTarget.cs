using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Where pictures of a gain land. Whoever shows the amount adds what each of them brings.</summary>
public sealed class CurrencyAnimationTarget(Component destination) : Component
{
    // The jump that it gives with every landing.
    private readonly Tweener _jump = destination.Bounce();
    private int _flyingCount;

    /// <summary>True when the first picture is on its way, false when all have landed.</summary>
    public event Action<bool>? FlyingCurrencyPlayingChangedEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyStartedPlayingEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyFinishedPlayingEvent;

    /// <summary>Where exactly they land.</summary>
    public Component Destination => destination;

    public bool IsFlyingObjectPlaying => _flyingCount > 0;

    /// <summary>Whether the player can see them land.</summary>
    public bool IsAvailable => Object.IsActiveInScene;

    public static CurrencyAnimationTarget Create(Component view, Component destination) =>
        view.Object.Add(new CurrencyAnimationTarget(destination));

    internal void FlyingCurrencyStartedPlaying(FlyingObjectData data)
    {
        _flyingCount++;
        FlyingCurrencyStartedPlayingEvent?.Invoke(data);
        if (_flyingCount == 1)
            FlyingCurrencyPlayingChangedEvent?.Invoke(true);
    }

    /// <param name="wasAwaited">Whether the picture flew to this very target. Others show the same amount, and are told too.</param>
    internal void FlyingCurrencyFinishedPlaying(FlyingObjectData data, bool wasAwaited)
    {
        if (Object.IsActiveInScene)
            _jump.PlayFromStart();
        FlyingCurrencyFinishedPlayingEvent?.Invoke(data);
        if (wasAwaited && --_flyingCount == 0)
            FlyingCurrencyPlayingChangedEvent?.Invoke(false);
    }
}
