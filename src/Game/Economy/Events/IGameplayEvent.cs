using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The game data of an event with gameplay of its own.</summary>
public interface IGameplayEventProperties;

/// <summary>The pictures and texts of such an event.</summary>
public interface IGameplayEventAssets
{
    ILocalizedString Title { get; }

    /// <summary>Stands on the button that leads to it.</summary>
    Sprite HUDImage { get; }
}

/// <summary>An event that has a name.</summary>
public interface ILiveOpsEventTitle
{
    /// <summary>Absent until its pack is there.</summary>
    ILocalizedString? Title { get; }
}

/// <summary>The schedule of an event whose gameplay decides when it may end.</summary>
public interface IGameplayLiveOpsEvent : ILiveOpsEventTitle
{
    void UnblockEnding();
}

/// <summary>For those who only want to know how an event of one kind stands.</summary>
public interface IGameplayEventManager
{
    event Action<GameplayEventState>? StateChangedEvent;

    GameplayEventState CurrentState { get; }

    /// <summary>Tells the running event from all others.</summary>
    string? UniqueIdentifier { get; }

    /// <summary>When the running event began.</summary>
    DateTime? StartTime { get; }
}
