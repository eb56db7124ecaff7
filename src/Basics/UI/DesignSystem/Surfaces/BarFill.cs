namespace Harborside.Game.UI;

/// <summary>The filled part of a progress bar. In right-to-left languages it begins on the right.</summary>
public sealed class BarFill : ShapeGraphic
{
    /// <summary>From 0 to 1.</summary>
    public float Amount
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0, 1));
    }

    public Colour Tone
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The length at the beginning of the bar that an icon covers. The bar is filled at least that far.</summary>
    public float Covered { get; init; }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (Amount <= 0)
            return;
        var length = Math.Max(area.Height, Covered + ((area.Width - Covered) * Amount));
        var full = area with { X = TextDirection.IsRightToLeft ? area.Right - length : area.X, Width = length };
        brush.Fill(full, full.Height / 2, Tone.Light(0.28f), Tone.Deep(0.05f));
        var gloss = Rect.Between(new(full.X + 9, full.Top - (full.Height * 0.38f)), new(full.Right - 9, full.Top - 4));
        if (full.Width > 24 && gloss.Height > 1)
            brush.Fill(gloss, gloss.Height / 2, Colour.White.WithAlpha(0.45f));
    }
}
