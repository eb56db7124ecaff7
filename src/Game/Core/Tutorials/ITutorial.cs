using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The interface of a tutorial for the tutorial manager and the rest of the game.</summary>
public interface ITutorial : IStorable
{
    TutorialType TutorialType { get; }

    TutorialSequenceType SequenceType { get; }

    /// <summary>The position in the sequence, beginning with 0.</summary>
    int TutorialNumber { get; }

    /// <summary>Whether the game data enables the tutorial.</summary>
    bool IsEnabled { get; }

    bool CanBegin { get; }

    /// <summary>Whether the player can skip the tutorial.</summary>
    bool CanQuit { get; }

    bool IsCompleted { get; }

    /// <summary>
    /// Whether the player can only do what the tutorial asks for. The tutorial's view sets this to false while it shows nothing.
    /// </summary>
    bool LocksInput { get; set; }

    /// <summary>Called once when the game has started. Tutorials that begin after certain events subscribe to them here.</summary>
    void OnGameStarted();

    void Begin();

    /// <summary>Called when the player has read a text and clicked to continue.</summary>
    void TextDismissed();

    /// <summary>Skips the tutorial for good. Returns false if that isn't allowed.</summary>
    bool Quit();

    /// <summary>
    /// Called when the player has left the tutorial, such as for a place where it can't continue. It may begin again later, but a repeatable one
    /// waits as if it had been finished.
    /// </summary>
    void Interrupt();

    void Release();
}

/// <summary>A tutorial with steps from an enum. Analytics report their values, so they must not change.</summary>
public interface IStateTutorial<TState> : ITutorial
    where TState : struct, Enum
{
    /// <summary>Raised when a state is set, even if it is the same as before.</summary>
    event Action? StateChangedEvent;

    TState CurrentState { get; }
}
