using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Lets everything sleep but one thing. Whoever wants to do something else may.</summary>
public sealed class TutorialMask : TutorialTransformFollower
{
    public TutorialMask(Camera uiCamera)
        : base(uiCamera) =>
        Spotlight.Object.Add(this);

    public Spotlight Spotlight { get; } = Build.Spotlight();

    /// <summary>Whether a press goes through to what is lit. Else it is only there to be looked at.</summary>
    public bool CanClickInside
    {
        set => Spotlight.CatchesPointer = !value;
    }

    // Ribbons, balloons and signs.
    protected override float Surroundings => 0.16f;

    protected override void Place(Rect area) => Spotlight.Hole = area;
}
