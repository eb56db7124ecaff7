namespace Harborside.Game.UI;

/// <summary>Lets what goes on below fade into the sheet, so that a list never seems to end where it is only cut.</summary>
public sealed class ScrollFade : ShapeGraphic
{
    private static readonly Colour Sheet = Colour.Hex(0xFDEBCA);

    private float _strength;

    public required ScrollView View { get; init; }

    protected override void OnCreated()
    {
        View.Scrolled += Adjust;
        Adjust();
    }

    protected override void OnDestroyed() => View.Scrolled -= Adjust;

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_strength > 0)
            brush.Fill(area, 0, Sheet.WithAlpha(0), Sheet.WithAlpha(_strength));
    }

    // It gives way on the last bit, as far as it is high itself.
    private void Adjust()
    {
        var below = View.Position.Y * (View.Content.Size.Y - View.Viewport.Size.Y);
        Set(ref _strength, Math.Clamp(below / Object.Rect.Size.Y, 0, 1));
    }
}
