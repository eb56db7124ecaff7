namespace Harborside.Game.UI;

/// <summary>The body of everything that can be pressed: shadow, rim, lip, face, gloss. Its face sinks by the lip.</summary>
public sealed class Plate : ShapeGraphic
{
    private const float Rim = 2.5f;

    public Colour Face
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Nothing rounds the corners like those of buttons.</summary>
    public float? Radius
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>From 0, at rest, to 1, pressed.</summary>
    public float Sunk
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>From 0 to 1, under the mouse.</summary>
    public float Lit
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsChosen
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the keyboard is here.</summary>
    public bool HasRing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How far the face lies above the ground.</summary>
    public float Lip => LipOf(Object.Rect.Size.Y);

    public static float LipOf(float height) => MathF.Min(7, height * 0.10f);

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var radius = Radius ?? MathF.Min(Surfaces.Corner, area.Height * 0.3f);
        var lip = Lip;
        if (HasRing)
            Surfaces.PaintRing(brush, area, radius);
        var colour = Face.Light(0.26f * Lit).Deep(0.10f * Sunk);
        var body = area with { Height = area.Height - (lip * Sunk) };
        var face = Rect.Between(new(body.X, body.Y + lip + ((1.5f - lip) * Sunk)), body.Max);
        brush.Drop(body, radius, 6, 0.35f);
        brush.Fill(body.Grow(Rim), radius + Rim, colour.Deep(0.62f));
        brush.Fill(body, radius, colour.Deep(0.26f));
        brush.Fill(face, radius, colour.Light(0.30f), colour);
        brush.Outline(face, radius, 2.4f, colour.Light(0.72f), colour.Light(0.05f));
        PaintGloss(brush, face, radius);
        if (IsChosen)
            brush.Outline(area.Grow(4.5f), radius + 4.5f, 5, Tints.Gold, Colour.Hex(0xFFB414));
    }

    private static void PaintGloss(in ShapeBrush brush, Rect face, float radius)
    {
        const float Edge = 4;
        var gloss = Rect.Between(new(face.X + Edge, face.Top - (face.Height * 0.46f)), new(face.Right - Edge, face.Top - Edge));
        var corners = Corners.OfHeights(MathF.Max(1, radius - Edge), MathF.Max(1, MathF.Min(radius, face.Height * 0.3f) - Edge));
        brush.Fill(gloss, corners, Colour.White.WithAlpha(0.29f), Colour.White.WithAlpha(0.12f));
    }
}
