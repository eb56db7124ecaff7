namespace Harborside.Game.UI;

/// <summary>The background of a button, which changes with the button's state.</summary>
public abstract class ButtonGraphic : ShapeGraphic
{
    /// <summary>The main colour.</summary>
    public Colour Face
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How far the button is pressed, from 0 to 1.</summary>
    public float Sunk
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How bright the hover effect is, from 0 to 1.</summary>
    public float Lit
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the button can be clicked. Tabs that can't are shown as selected.</summary>
    public bool IsUsable
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Whether to show the ring of the keyboard focus.</summary>
    public bool HasRing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The height of the visible lower side of the button, which makes it look three-dimensional.</summary>
    public float Lip => LipOf(Object.Rect.Size.Y);

    public static float LipOf(float height) => MathF.Min(7, height * 0.10f);

    /// <summary>Paints a button: shadow, outline, lower side, surface and reflection.</summary>
    protected void PaintPlate(in ShapeBrush brush, Rect area, Corners corners, float lip)
    {
        const float Rim = 2.5f;
        var colour = Face.Light(0.26f * Lit).Deep(0.10f * Sunk);
        var body = area with { Height = area.Height - (lip * Sunk) };
        var face = Rect.Between(new(body.X, body.Y + lip + ((1.5f - lip) * Sunk)), body.Max);
        brush.Drop(body, corners, 6, 0.35f);
        brush.Fill(body.Grow(Rim), corners.Grow(Rim), colour.Deep(0.62f));
        brush.Fill(body, corners, colour.Deep(0.26f));
        brush.Fill(face, corners, colour.Light(0.30f), colour);
        brush.Outline(face, corners, 2.4f, colour.Light(0.72f), colour.Light(0.05f));
        PaintGloss(brush, face, corners);
    }

    private static void PaintGloss(in ShapeBrush brush, Rect face, Corners corners)
    {
        const float Edge = 4;
        var gloss = Rect.Between(new(face.X + Edge, face.Top - (face.Height * 0.46f)), new(face.Right - Edge, face.Top - Edge));
        var lower = face.Height * 0.3f;
        var rounded = corners with { LowerLeft = MathF.Min(corners.LowerLeft, lower), LowerRight = MathF.Min(corners.LowerRight, lower) };
        brush.Fill(gloss, rounded.Grow(-Edge), Colour.White.WithAlpha(0.29f), Colour.White.WithAlpha(0.12f));
    }
}
