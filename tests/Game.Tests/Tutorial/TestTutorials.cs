using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Tutorials that never start. The test decides when the initial one counts as finished.</summary>
internal sealed class TestTutorials : ITutorials
{
    public TestTutorials(bool initialTutorialFinished = true)
    {
        InitialTutorialFinished = initialTutorialFinished;
        Intermediary.SetTutorialManager(this);
    }

    public event Action<ITutorial>? TutorialStartedEvent
    {
        add { }
        remove { }
    }

    public event Action<ITutorial>? TutorialStoppedEvent
    {
        add { }
        remove { }
    }

    public event Action<ITutorial>? TutorialFinishedEvent;

    public TutorialIntermediary Intermediary { get; } = new(new StorageDictionary());

    public bool HasActiveTutorial => false;

    public bool InitialTutorialFinished { get; private set; }

    /// <summary>Ends the initial tutorial. A popup with a gift stays open.</summary>
    public static void SkipBeginning(Game game)
    {
        var tutorials = game.TutorialManager;
        tutorials.QuitTutorial();
        while (tutorials.ActiveTutorial is { } tutorial)
            tutorial.TextDismissed();
    }

    public void FinishInitialTutorial()
    {
        InitialTutorialFinished = true;
        TutorialFinishedEvent?.Invoke(null!);
    }
}
