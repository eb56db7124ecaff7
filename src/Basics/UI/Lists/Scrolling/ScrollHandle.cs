namespace Harborside.Game.UI;

/// <summary>The handle of a scroll bar.</summary>
public sealed class ScrollHandle : ShapeGraphic
{
    public ControlState State
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var colour = State switch
        {
            ControlState.Pressed => Palette.Of(Tone.Blue),
            ControlState.Hovered => Colour.Hex(0x9A6A34),
            _ => Colour.Hex(0xB98A52),
        };
        brush.Fill(area, Math.Min(area.Width, area.Height) / 2, colour.Light(0.2f), colour);
    }
}
