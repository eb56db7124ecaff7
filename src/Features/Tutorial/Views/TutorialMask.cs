using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Darkens the screen except for one thing. The player can still use what is darkened, except buttons that take gold.</summary>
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

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Application.Current.Events.CostlyButtonFilter = button => !TakesGold(button) || Spotlight.IsHit(GetCentre(button));
    }

    protected override void OnDisabled()
    {
        Application.Current.Events.CostlyButtonFilter = null;
        base.OnDisabled();
    }

    // The other costly buttons start films and conversions.
    private static bool TakesGold(Button button) =>
        button.Object.Get<CurrencyButton>() != null || button.Object.Get<CurrencySaleButton>() != null;

    private Vector2 GetCentre(Button button) => Spotlight.Transform.ToLocal(button.Object.Rect.GetWorldRect().Centre);
}
