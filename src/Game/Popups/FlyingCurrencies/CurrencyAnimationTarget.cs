using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The target of flying pictures. The view that displays the amount adds the value of each picture when it arrives.</summary>
public sealed class CurrencyAnimationTarget(Component destination) : Component
{
    // Plays whenever a picture arrives. When it has ended, the displayed amount changes.
    private readonly Tweener _jump = destination.Bounce();
    private readonly Queue<(FlyingObjectData Data, bool WasAwaited)> _arrived = [];
    private int _flyingCount;

    /// <summary>Raised with true when the first picture starts, and with false when all have arrived.</summary>
    public event Action<bool>? FlyingCurrencyPlayingChangedEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyStartedPlayingEvent;

    public event Action<FlyingObjectData>? FlyingCurrencyFinishedPlayingEvent;

    /// <summary>The view to which the pictures fly.</summary>
    public Component Destination => destination;

    /// <summary>Whether pictures may fly to the target even while it is invisible.</summary>
    public bool AlwaysActive { get; init; }

    public bool IsFlyingObjectPlaying => _flyingCount > 0;

    /// <summary>Whether the player will see the target. A hidden region of the HUD appears when a picture flies to it.</summary>
    public bool IsAvailable => AlwaysActive || Object.IsActiveInScene || Object.GetInParents<HUDRegion>() != null;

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
        _arrived.Enqueue((data, wasAwaited));
        if (Object.IsActiveInScene && _jump.Object.IsActiveInScene)
            _jump.PlayFromStart();
        else
            Finish();
    }

    protected override void OnCreated() => _jump.FinishedPlaying += _ => Finish();

    protected override void OnDisabled() => Finish();

    private void Finish()
    {
        while (_arrived.TryDequeue(out var arrival))
        {
            FlyingCurrencyFinishedPlayingEvent?.Invoke(arrival.Data);
            if (arrival.WasAwaited && --_flyingCount == 0)
                FlyingCurrencyPlayingChangedEvent?.Invoke(false);
        }
    }
}
