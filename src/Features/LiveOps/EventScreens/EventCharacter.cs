using Harborside.Game.Core;
using Harborside.Game.Tutorial;

namespace Harborside.Game.LiveOps;

/// <summary>The character who presents an event, with a speech balloon. Hidden while the same character appears in a tutorial.</summary>
public sealed class EventCharacter(params Component[] parts) : Component
{
    private Func<bool>? _isInTutorial;

    /// <typeparam name="TTutorial">The tutorial in which the same character appears.</typeparam>
    public void Initialize<TTutorial>(TutorialManager tutorials)
        where TTutorial : ITutorial =>
        _isInTutorial = () => tutorials.ActiveTutorial is TTutorial { LocksInput: true };

    protected override void OnUpdate() => parts.SetAllActive(_isInTutorial?.Invoke() != true);
}
