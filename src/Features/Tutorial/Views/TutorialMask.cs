using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Frames one component of the UI. Everything else stays bright and can still be clicked, except for buttons that cost gold.
/// </summary>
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

    /// <summary>Shows no frame, but still prevents clicks on buttons that cost gold.</summary>
    public void ShowWithoutFrame()
    {
        Frame.Target = null;
        Show(static () => null);
    }

    protected override void Place(Rect area) => Frame.Target = area;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Application.Current.Events.CostlyButtonFilter = button => !TakesGold(button) || Frame.IsHit(GetCentre(button));
    }

    protected override void OnDisabled()
    {
        Application.Current.Events.CostlyButtonFilter = null;
        base.OnDisabled();
    }

    // Other buttons marked as costly, such as those for videos and conversions, don't cost gold.
    private static bool TakesGold(Button button) =>
        button.Object.Get<CurrencyButton>() != null || button.Object.Get<CurrencySaleButton>() != null;

    private Vector2 GetCentre(Button button) => Frame.Transform.ToLocal(button.Object.Rect.GetWorldRect().Centre);
}
