namespace Harborside.Game.UI;

/// <summary>Lets what goes on above or below fade into the sheet, so that a list never seems to end where it is only cut.</summary>
public sealed class ScrollFade : ShapeGraphic
{
    // The sheet gets darker on its way down.
    private static readonly Colour Top = Colour.Hex(0xFFF6E0), Bottom = Colour.Hex(0xFDEBCA);

    private readonly ScrollView _view;
    private readonly bool _isAtTop;
    private float _strength;

    public ScrollFade(ScrollView view, bool isAtTop)
    {
        (_view, _isAtTop) = (view, isAtTop);
        view.Scrolled += Adjust;
    }

    protected override void OnCreated() => Adjust();

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_strength > 0 && _isAtTop)
            brush.Fill(area, 0, Top.WithAlpha(_strength), Top.WithAlpha(0));
        else if (_strength > 0)
            brush.Fill(area, 0, Bottom.WithAlpha(0), Bottom.WithAlpha(_strength));
    }

    // It gives way on the last bit, as far as it is high itself.
    private void Adjust()
    {
        var rest = (_isAtTop ? 1 - _view.Position.Y : _view.Position.Y) * (_view.Content.Size.Y - _view.Viewport.Size.Y);
        Set(ref _strength, Math.Clamp(rest / Object.Rect.Size.Y, 0, 1));
    }
}
