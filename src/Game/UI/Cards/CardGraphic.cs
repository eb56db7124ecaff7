using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// A layer of a card's background. There are several, because the shadow of a building is drawn between the ground and the sky.
/// </summary>
public abstract class CardGraphic(CardStyle look) : ShapeGraphic
{
    protected const float HoleRadius = 16;

    public CardStyle Style
    {
        get;
        set => Set(ref field, value);
    } = look;

    /// <summary>The width of the frame on each side.</summary>
    public Insets Frame
    {
        get;
        set => Set(ref field, value);
    }

    protected Rect GetHole(Rect area) =>
        Rect.Between(new(area.X + Frame.Left, area.Y + Frame.Bottom), new(area.Right - Frame.Right, area.Top - Frame.Top));
}

/// <summary>The lowest layer: the shadow of the card, and the ground on which the building stands.</summary>
public sealed class CardGround(CardStyle look) : CardGraphic(look)
{
    public bool IsLifted
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        brush.Drop(area, Surfaces.CardCorner, IsLifted ? 16 : 8, 0.35f);
        if (Style.Ground is { } ground)
            brush.Fill(GetHole(area), 0, ground.TopColor, ground.BottomColor);
    }
}

/// <summary>The middle layer: the sky behind the picture.</summary>
public sealed class CardSky(CardStyle look) : CardGraphic(look)
{
    private const int Slices = 12;

    private static readonly Sprite Light = Resources.Pictures["ui-light"];

    /// <summary>The rotation of the light rays behind something special, in degrees; null for a soft light without rays.</summary>
    public float? Rays
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var hole = GetHole(area);
        Span<Vector2> upper = stackalloc Vector2[Slices + 1];
        Span<Vector2> horizon = stackalloc Vector2[Slices + 1];
        for (var index = 0; index <= Slices; index++)
        {
            var across = (index / (float)Slices) - 0.5f;

            // The horizon is curved, like the top of a wide hill.
            var hill = MathF.Sqrt(1 - MathF.Pow(across / 0.9f, 2));
            upper[index] = new(hole.Centre.X + (across * hole.Width), hole.Top);
            horizon[index] = upper[index] with { Y = Style.Ground == null ? hole.Y : hole.Top - (hole.Height * (1.2f - (0.7f * hill))) };
        }
        brush.Band(upper, horizon, Style.Sky.TopColor, Style.Sky.BottomColor);
        var size = Rays == null ? MathF.Max(hole.Width, hole.Height) : hole.Size.Length();
        var lit = new Rect(hole.Centre.X - (size / 2), hole.Centre.Y - (size / 2), size, size);
        for (var layer = Rays == null ? 1 : 2; layer > 0; layer--)
            brush.Band(upper, horizon, Light, lit, Colour.White, Rays ?? 0);
    }
}

/// <summary>The upper layer: the coloured frame around the picture.</summary>
public sealed class CardFrame(CardStyle look) : CardGraphic(look)
{
    public bool IsChosen
    {
        get;
        set => Set(ref field, value);
    }

    public bool HasRing
    {
        get;
        set => Set(ref field, value);
    }

    public float Lit
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        const float Radius = Surfaces.CardCorner;
        var (top, bottom) = (Style.Frame.TopColor.Light(0.15f * Lit), Style.Frame.BottomColor.Light(0.15f * Lit));
        var rim = IsChosen ? Colour.Hex(0xFFB414) : bottom.Deep(0.55f);
        if (HasRing)
            Surfaces.PaintRing(brush, area, Radius);
        brush.Outline(area.Grow(IsChosen ? 7 : 3), Radius + (IsChosen ? 7 : 3), IsChosen ? 8 : 4, rim, rim);
        var hole = GetHole(area);
        brush.Frame(area, Radius, hole, HoleRadius, top, bottom);
        brush.Outline(area.Grow(-0.25f), Radius, 2.5f, bottom.Light(0.75f), bottom.Light(0.2f));
        brush.Outline(hole, HoleRadius, 2, bottom.Deep(0.25f), Colour.White.WithAlpha(0.7f));
    }
}
