using Harborside.Game.Economy;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>A presents event that begins and ends when a test calls <see cref="Change"/>.</summary>
internal sealed class ManualEventManager : IPresentsEvents
{
    public event Action<GameplayEventState>? StateChangedEvent;

    public GameplayEventState CurrentState { get; private set; }

    public string? UniqueIdentifier => $"{StartTime}";

    public DateTime? StartTime { get; private set; }

    public void Change(GameplayEventState state)
    {
        (CurrentState, StartTime) = (state, state is GameplayEventState.None ? null : AntiCheatDateTime.UtcNow);
        StateChangedEvent?.Invoke(state);
    }
}
