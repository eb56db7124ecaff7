using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Darkens the screen except for one area. Everything else can still be clicked, except for buttons that cost gold.</summary>
public sealed class TutorialMask : TutorialTransformFollower
{
    public TutorialMask(Camera uiCamera)
        : base(uiCamera) =>
        Spotlight.Object.Add(this);

    public Spotlight Spotlight { get; } = Build.Spotlight();

    /// <summary>Whether the player can click inside the bright area.</summary>
    public bool CanClickInside
    {
        set => Spotlight.CatchesPointer = !value;
    }

    // Includes ribbons, balloons and signs at the building.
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

    // Other buttons marked as costly, such as those for videos and conversions, don't cost gold.
    private static bool TakesGold(Button button) =>
        button.Object.Get<CurrencyButton>() != null || button.Object.Get<CurrencySaleButton>() != null;

    private Vector2 GetCentre(Button button) => Spotlight.Transform.ToLocal(button.Object.Rect.GetWorldRect().Centre);
}
