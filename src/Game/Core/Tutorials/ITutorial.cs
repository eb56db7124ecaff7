using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>A tutorial as the manager and the rest of the game see it.</summary>
public interface ITutorial : IStorable
{
    TutorialType TutorialType { get; }

    TutorialSequenceType SequenceType { get; }

    /// <summary>Its place in the sequence, from 0.</summary>
    int TutorialNumber { get; }

    /// <summary>Whether the game data has switched it on.</summary>
    bool IsEnabled { get; }

    bool CanBegin { get; }

    /// <summary>Whether it belongs to what the player does right now, and would come too late after a rest.</summary>
    bool IsAskedFor { get; }

    /// <summary>Whether the player may leave it.</summary>
    bool CanQuit { get; }

    bool IsCompleted { get; }

    /// <summary>Whether the player is kept from what the tutorial isn't about. Its view lets go while it shows nothing.</summary>
    bool LocksInput { get; set; }

    /// <summary>Once, when the game is there. Whoever can begin because of something that happens elsewhere listens for it here.</summary>
    void OnGameStarted();

    void Begin();

    /// <summary>The player has read what was said, and pressed on.</summary>
    void TextDismissed();

    /// <summary>The player leaves it for good. False when he may not.</summary>
    bool Quit();

    /// <summary>The player has gone where it can't go on. It may begin again.</summary>
    void Interrupt();

    void Release();
}

/// <summary>A tutorial that leads through the steps of an enumeration, whose numbers are reported.</summary>
public interface IStateTutorial<TState> : ITutorial
    where TState : struct, Enum
{
    /// <summary>Also raised when the same state is set again.</summary>
    event Action? StateChangedEvent;

    TState CurrentState { get; }
}
