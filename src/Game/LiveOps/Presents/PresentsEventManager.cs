namespace Harborside.Game.LiveOps;

/// <summary>The event in which walkers bring presents.</summary>
public sealed class PresentsEventManager
{
    public event Action<GameplayEventState>? StateChangedEvent
    {
        add { }
        remove { }
    }

    public GameplayEventState CurrentState => GameplayEventState.None;
}
