namespace Harborside.Game.UI;

/// <summary>Something that is on or off at once: a knob that slides in its groove.</summary>
public sealed class OnOffButton : Toggle
{
    private const float SlideSeconds = 0.1f;

    public required OnOffGraphic Graphic { get; init; }

    public required UIRect Knob { get; init; }

    /// <summary>Sits on the knob while it is on: colour alone would not tell.</summary>
    public required Image Tick { get; init; }

    protected override void OnUpdate()
    {
        Graphic.IsUsable = IsUsable;
        Graphic.HasRing = HasFocus && Application.Current.Events.Focus.IsVisible;
        Graphic.Lit = Motion.Towards(Graphic.Lit, State == ControlState.Hovered ? 1 : 0, SlideSeconds);
        Show(Motion.Towards(Graphic.On, IsOn ? 1 : 0, SlideSeconds));
    }

    protected override void OnCreated() => Show(IsOn ? 1 : 0);

    private void Show(float on)
    {
        Graphic.On = on;
        var x = Reading.IsRightToLeft ? 1 - on : on;
        (Knob.AnchorMin, Knob.AnchorMax, Knob.Pivot) = (new(x, 0.5f), new(x, 0.5f), new(x, 0.5f));
        Tick.Colour = Colour.White.WithAlpha(on);
    }
}
