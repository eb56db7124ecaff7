namespace Harborside.Game.Tutorial;

/// <summary>Notices that the player turns to something else than what he is shown.</summary>
internal sealed class TutorialAttention(TutorialViewDependencies lesson)
{
    // In seconds. He was pressing something when somebody began to talk, and what he presses may lead on after all.
    private const double TimeToLook = 2, Patience = 0.5;

    private bool _isPressing;
    private double _start = Application.Current.Clock.RealTime;
    private double _end = double.PositiveInfinity;

    /// <summary>What he is asked to press.</summary>
    public SceneObject? Target { get; set; }

    public void Renew() => (Target, _start, _end) = (null, Application.Current.Clock.RealTime, double.PositiveInfinity);

    /// <summary>Called in every frame.</summary>
    /// <param name="isShown">Whether there is something to look at.</param>
    public bool IsLost(bool isShown)
    {
        var (pointer, now) = (Application.Current.Events.Pointers[0], Application.Current.Clock.RealTime);
        var isPress = pointer.IsDown && !_isPressing;
        _isPressing = pointer.IsDown;
        if (!isShown)
            _start = now;
        else if (isPress && now > _start + TimeToLook && !lesson.Contains(pointer.Press.Object) && !IsPartOf(pointer.Press.Object, Target))
            _end = now + Patience;

        // Whoever draws the town along only looks round.
        if (pointer is { IsDown: true, IsDragging: true })
            _end = double.PositiveInfinity;
        return !pointer.IsDown && now > _end;
    }

    private static bool IsPartOf(SceneObject? part, SceneObject? whole)
    {
        while (part != null && part != whole)
            part = part.Parent;
        return part != null;
    }
}
