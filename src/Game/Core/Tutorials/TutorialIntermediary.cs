using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The state of the tutorials, for the rest of the game.</summary>
public interface ITutorials
{
    event Action<ITutorial>? TutorialStartedEvent;

    event Action<ITutorial>? TutorialStoppedEvent;

    event Action<ITutorial>? TutorialFinishedEvent;

    bool HasActiveTutorial { get; }

    /// <summary>Whether the first tutorials are over and the player can play freely.</summary>
    bool InitialTutorialFinished { get; }
}

/// <summary>
/// Passes the state and the events of the tutorials to the rest of the game. It is created first, because many managers need it, but
/// tutorials need these managers. Until the tutorials exist, it returns the state from the last save.
/// </summary>
public sealed class TutorialIntermediary(StorageDictionary storage) : ITutorials, IStorable
{
    private const string InitialTutorialFinishedKey = "InitialTutorialFinishedCached";

    private readonly bool _wasInitialTutorialFinished = storage.Get(InitialTutorialFinishedKey, false);
    private ITutorials? _tutorials;

    public event Action<ITutorial>? TutorialStartedEvent;

    public event Action<ITutorial>? TutorialStoppedEvent;

    public event Action<ITutorial>? TutorialFinishedEvent;

    public bool InitialTutorialFinished => _tutorials?.InitialTutorialFinished ?? _wasInitialTutorialFinished;

    public bool HasActiveTutorial => _tutorials?.HasActiveTutorial == true;

    public void SetTutorialManager(ITutorials tutorials)
    {
        // Events of a former manager aren't passed on.
        _tutorials = tutorials;
        tutorials.TutorialStartedEvent += tutorial => (_tutorials == tutorials ? TutorialStartedEvent : null)?.Invoke(tutorial);
        tutorials.TutorialStoppedEvent += tutorial => (_tutorials == tutorials ? TutorialStoppedEvent : null)?.Invoke(tutorial);
        tutorials.TutorialFinishedEvent += tutorial => (_tutorials == tutorials ? TutorialFinishedEvent : null)?.Invoke(tutorial);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(InitialTutorialFinishedKey, InitialTutorialFinished);
        return storage;
    }
}
