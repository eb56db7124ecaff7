using Harborside.Game.Core;
using Harborside.Game.Tutorial;

namespace Harborside.Game.LiveOps;

/// <summary>Somebody who shows his event, and the balloon with his words. While he gives a lesson on it, he isn't there twice.</summary>
public sealed class EventCharacter(params Component[] parts) : Component
{
    private Func<bool>? _isTeaching;

    /// <typeparam name="TLesson">His own. Others may wait while the player looks at the event.</typeparam>
    public void Initialize<TLesson>(TutorialManager tutorials)
        where TLesson : ITutorial =>
        _isTeaching = () => tutorials.ActiveTutorial is TLesson { LocksInput: true };

    protected override void OnUpdate()
    {
        var isTeaching = _isTeaching?.Invoke() == true;
        foreach (var part in parts)
            part.Object.IsActive = !isTeaching;
    }
}
