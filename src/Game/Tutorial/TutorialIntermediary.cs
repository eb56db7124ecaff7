namespace Harborside.Game.Tutorial;

/// <summary>Tells the rest of the game how the tutorials stand.</summary>
public sealed class TutorialIntermediary(bool initialTutorialFinished = true)
{
    public event Action? TutorialFinishedEvent;

    public bool InitialTutorialFinished { get; private set; } = initialTutorialFinished;

    public void FinishInitialTutorial()
    {
        InitialTutorialFinished = true;
        TutorialFinishedEvent?.Invoke();
    }
}
