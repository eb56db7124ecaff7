using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The game data of an event with its own gameplay.</summary>
public interface IGameplayEventProperties;

/// <summary>The pictures and texts of an event with its own gameplay.</summary>
public interface IGameplayEventAssets
{
    ILocalizedString Title { get; }

    /// <summary>The picture on the button that opens the event.</summary>
    Sprite HUDImage { get; }
}

public interface ILiveOpsEventTitle
{
    /// <summary>Null until the content pack of the event is available.</summary>
    ILocalizedString? Title { get; }
}

/// <summary>The schedule of an event that can end only when its gameplay allows it.</summary>
public interface IGameplayLiveOpsEvent : ILiveOpsEventTitle
{
    void UnblockEnding();
}

/// <summary>The state of one type of event, for classes that don't need any details.</summary>
public interface IGameplayEventManager
{
    event Action<GameplayEventState>? StateChangedEvent;

    GameplayEventState CurrentState { get; }

    /// <summary>Identifies the running event.</summary>
    string? UniqueIdentifier { get; }

    /// <summary>The start of the running event.</summary>
    DateTime? StartTime { get; }
}
