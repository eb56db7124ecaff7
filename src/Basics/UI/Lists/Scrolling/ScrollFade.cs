namespace Harborside.Game.UI;

/// <summary>Fades a vertical list out at an edge where it continues, so that the player sees that there is more.</summary>
public sealed class ScrollFade : ShapeGraphic
{
    // The background of popups is a gradient, so the colours at the top and the bottom differ.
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

    // Near the end of the list the fade becomes weaker and disappears.
    private void Adjust()
    {
        var rest = (_isAtTop ? 1 - _view.Position.Y : _view.Position.Y) * (_view.Content.Size.Y - _view.Viewport.Size.Y);
        Set(ref _strength, Math.Clamp(rest / Object.Rect.Size.Y, 0, 1));
    }
}
