using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tutorial that consists only of texts: its states, shown in the order of their numbers.</summary>
public abstract class TextTutorial<TState>(TutorialDependencies dependencies) : Tutorial<TutorialProperties, TState, Island>(dependencies)
    where TState : struct, Enum
{
    // States[0] is None.
    private static readonly TState[] States = Enum.GetValues<TState>();

    public override void TextDismissed()
    {
        var next = Array.IndexOf(States, CurrentState) + 1;
        if (next < States.Length)
            SetState(States[next]);
        else
            Finish();
    }

    protected override void OnBegun() => SetState(States[1]);
}
