using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A loading spinner of moving dots. It appears only after half a second, so that short waits don't flicker.</summary>
public sealed class Spinner : ShapeGraphic
{
    private const int Dots = 8;
    private const float HiddenSeconds = 0.5f;

    private double _start;
    private int _step = -1;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _start = Application.Current.Clock.RealTime;
        SetStep(-1);
    }

    protected override void OnUpdate()
    {
        var time = Application.Current.Clock.RealTime - _start - HiddenSeconds;
        SetStep(time < 0 ? -1 : (int)(time * Dots) % Dots);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_step < 0)
            return;
        var size = Math.Min(area.Width, area.Height);
        for (var dot = 0; dot < Dots; dot++)
        {
            var (sin, cos) = MathF.SinCos((dot + _step) * MathF.Tau / Dots);
            var centre = area.Centre + (new Vector2(cos, -sin) * size * 0.38f);
            var radius = size * (0.055f + (0.011f * dot));
            var colour = Colour.Lerp(Colour.Hex(0xD9BC8C), Palette.Of(Tone.Blue), dot / (Dots - 1f));
            brush.Fill(new Rect(centre.X - radius, centre.Y - radius, 2 * radius, 2 * radius), radius, colour);
        }
    }

    private void SetStep(int step) => Set(ref _step, step);
}
