using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Frames one component of the UI. Everything else stays bright and can still be clicked.</summary>
public sealed class TutorialMask : TutorialTransformFollower
{
    public TutorialMask(Camera uiCamera)
        : base(uiCamera) =>
        Frame.Object.Add(this);

    public HighlightFrame Frame { get; } = Build.HighlightFrame();

    /// <summary>Whether the player can click inside the frame.</summary>
    public bool CanClickInside
    {
        set => Frame.CatchesPointer = !value;
    }

    protected override void Place(Rect area) => Frame.Target = area;
}
