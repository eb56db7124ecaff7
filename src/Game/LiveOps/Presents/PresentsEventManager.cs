namespace Harborside.Game.LiveOps;

/// <summary>The event in which walkers bring presents.</summary>
public sealed class PresentsEventManager
{
    public event Action<GameplayEventState>? StateChangedEvent;

    public PresentsEvent? CurrentEvent { get; private set; }

    public GameplayEventState CurrentState => CurrentEvent?.CurrentState ?? GameplayEventState.None;

    /// <summary>Goes on with this event, or without any.</summary>
    public void ChangeEvent(PresentsEvent? presentsEvent)
    {
        CurrentEvent = presentsEvent;
        StateChangedEvent?.Invoke(CurrentState);
    }
}
