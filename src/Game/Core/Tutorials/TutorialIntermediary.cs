using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>What the rest of the game may know of the tutorials.</summary>
public interface ITutorials
{
    event Action<ITutorial>? TutorialStartedEvent;

    event Action<ITutorial>? TutorialStoppedEvent;

    event Action<ITutorial>? TutorialFinishedEvent;

    bool HasActiveTutorial { get; }

    /// <summary>Whether the player has the town to himself.</summary>
    bool InitialTutorialFinished { get; }
}

/// <summary>
/// Tells the rest of the game how the tutorials stand. It is there before everything else, which tutorials are about; until they are there,
/// it answers as the last save did.
/// </summary>
public sealed class TutorialIntermediary(StorageDictionary storage) : ITutorials, IStorable
{
    internal const string InitialTutorialFinishedKey = "InitialTutorialFinishedCached";

    private readonly bool _wasInitialTutorialFinished = storage.Get(InitialTutorialFinishedKey, false);
    private ITutorials? _tutorials;

    public event Action<ITutorial>? TutorialStartedEvent;

    public event Action<ITutorial>? TutorialStoppedEvent;

    public event Action<ITutorial>? TutorialFinishedEvent;

    public bool InitialTutorialFinished => _tutorials?.InitialTutorialFinished ?? _wasInitialTutorialFinished;

    public bool HasActiveTutorial => _tutorials?.HasActiveTutorial == true;

    public void SetTutorialManager(ITutorials tutorials)
    {
        _tutorials = tutorials;
        tutorials.TutorialStartedEvent += tutorial => TutorialStartedEvent?.Invoke(tutorial);
        tutorials.TutorialStoppedEvent += tutorial => TutorialStoppedEvent?.Invoke(tutorial);
        tutorials.TutorialFinishedEvent += tutorial => TutorialFinishedEvent?.Invoke(tutorial);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(InitialTutorialFinishedKey, InitialTutorialFinished);
        return storage;
    }
}
