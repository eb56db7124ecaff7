namespace Harborside.Game.UI;

/// <summary>Lets what goes on below fade into the sheet, so that a list never seems to end where it is only cut.</summary>
public sealed class ScrollFade : ShapeGraphic
{
    private static readonly Colour Sheet = Colour.Hex(0xFDEBCA);

    private readonly ScrollView _view;
    private float _strength;

    public ScrollFade(ScrollView view)
    {
        _view = view;
        view.Scrolled += Adjust;
    }

    protected override void OnCreated() => Adjust();

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_strength > 0)
            brush.Fill(area, 0, Sheet.WithAlpha(0), Sheet.WithAlpha(_strength));
    }

    // It gives way on the last bit, as far as it is high itself.
    private void Adjust()
    {
        var below = _view.Position.Y * (_view.Content.Size.Y - _view.Viewport.Size.Y);
        Set(ref _strength, Math.Clamp(below / Object.Rect.Size.Y, 0, 1));
    }
}
