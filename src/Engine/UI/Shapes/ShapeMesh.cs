using System.Numerics;

namespace Harborside.Engine;

/// <summary>Writes shapes as quads into a mesh. Positions are in units of the graphic, the pictures of corners in pixels.</summary>
internal readonly struct ShapeMesh(UIMesh mesh, ShapeAtlas shapes, float pixelsPerUnit)
{
    // In pixels. Pictures are only read between the centres of their outer pixels, so that neighbours in the atlas don't show at the edges.
    private const float Half = 0.5f;

    /// <summary>The size of a pixel in units.</summary>
    public float Pixel => 1 / pixelsPerUnit;

    public void AddBox(Rect box, Corners corners, float stroke, float blur, in ShapeColours colours)
    {
        if (box.Width <= 0 || box.Height <= 0)
            return;
        corners = corners.FitInto(box);
        var upper = new CornerPair(ToCorner(corners.UpperLeft, stroke, blur), ToCorner(corners.UpperRight, stroke, blur));
        var lower = new CornerPair(ToCorner(corners.LowerLeft, stroke, blur), ToCorner(corners.LowerRight, stroke, blur));
        box = box.Grow((upper.Left.Margin - Half) * Pixel);

        // If a box is too small for both rows of corners, both are shortened.
        var share = Math.Min(1, box.Height * pixelsPerUnit / (upper.Length + lower.Length));
        var (high, low) = (upper.Length * share, lower.Length * share);
        var (top, bottom) = (box.Top - (high * Pixel), box.Y + (low * Pixel));
        var hasMiddle = stroke == 0 && blur == 0;
        AddRow(upper, box with { Y = top, Height = box.Top - top }, 0, high, true, colours);
        if (share >= 1)
            AddRow(upper, box with { Y = bottom, Height = top - bottom }, upper.Length, upper.Length, hasMiddle, colours);
        AddRow(lower, box with { Height = bottom - box.Y }, low, 0, true, colours);
    }

    /// <summary>Adds three quads: a left corner, the part between, and a right corner.</summary>
    /// <param name="first">The row in the pictures of the corners at which the area begins, in pixels.</param>
    /// <param name="last">The row at which the area ends.</param>
    private void AddRow(CornerPair corners, Rect area, float first, float last, bool hasMiddle, in ShapeColours colours)
    {
        if (area.Height <= 0)
            return;
        var width = Math.Min(corners.Length, area.Width * pixelsPerUnit / 2);
        var (left, right) = (area.X + (width * Pixel), area.Right - (width * Pixel));
        var leftCorner = shapes.Get(corners.Left with { MinSize = corners.Size });
        var rightCorner = shapes.Get(corners.Right with { MinSize = corners.Size });
        AddQuad(leftCorner, new(area.X, area.Top), new(left, area.Y), new(0, first), new(width, last), colours);
        if (hasMiddle && right > left)
            AddQuad(leftCorner, new(left, area.Top), new(right, area.Y), new(corners.Length, first), new(corners.Length, last), colours);
        AddQuad(rightCorner, new(right, area.Top), new(area.Right, area.Y), new(width, first), new(0, last), colours);
    }

    /// <summary>Adds the lowest part of a line around a box. Returns the height of its upper edge.</summary>
    public float AddFoot(Rect box, float radius, float stroke, in ShapeColours colours)
    {
        var corner = ToCorner(radius, stroke, 0);
        var corners = new CornerPair(corner, corner);
        var row = box.Grow((corner.Margin - Half) * Pixel) with { Height = corners.Length * Pixel };
        AddRow(corners, row, corners.Length, 0, true, colours);
        return row.Top;
    }

    /// <summary>Fills the gap between a rounded corner of a hole and the straight edges of the shapes around it.</summary>
    /// <param name="inwards">The direction from the corner into the hole: 1 or -1 along each axis.</param>
    public void AddCornerOfHole(Vector2 corner, Vector2 inwards, float radius, in ShapeColours colours)
    {
        var shape = ToCorner(radius, 0, 0) with { IsInverted = true };
        var from = corner - (inwards * (shape.Margin - Half) * Pixel);
        var length = new Vector2(shape.Size - 1);
        AddQuad(shapes.Get(shape), from, from + (inwards * length * Pixel), Vector2.Zero, length, colours);
    }

    /// <summary>Adds a convex polygon, whose corners are given clockwise. Its edge fades over one pixel.</summary>
    public void AddPolygon(ReadOnlySpan<Vector2> corners, in ShapeColours colours)
    {
        Span<Vector2> inner = stackalloc Vector2[corners.Length];
        Span<Vector2> outer = stackalloc Vector2[corners.Length];
        for (var index = 0; index < corners.Length; index++)
        {
            var before = Vector2.Normalize(corners[index] - corners[(index + corners.Length - 1) % corners.Length]);
            var after = Vector2.Normalize(corners[(index + 1) % corners.Length] - corners[index]);
            var outwards = new Vector2(-before.Y - after.Y, before.X + after.X);
            outwards *= Pixel / Math.Max(0.5f, outwards.LengthSquared());
            (inner[index], outer[index]) = (corners[index] - outwards, corners[index] + outwards);
        }
        for (var index = 1; index < corners.Length - 1; index += 2)
            AddPlain([inner[0], inner[index], inner[index + 1], inner[Math.Min(index + 2, corners.Length - 1)]], 1, colours);
        for (var index = 0; index < corners.Length; index++)
        {
            var next = (index + 1) % corners.Length;
            AddPlain([inner[index], inner[next], outer[next], outer[index]], 0, colours);
        }
    }

    public void AddBand(ReadOnlySpan<Vector2> upper, ReadOnlySpan<Vector2> lower, in ShapeColours colours)
    {
        var half = new Vector2(0, Pixel / 2);
        for (var index = 1; index < upper.Length; index++)
        {
            var a = upper[index - 1];
            var b = upper[index];
            var c = lower[index];
            var d = lower[index - 1];
            AddPlain([a - half, b - half, c + half, d + half], 1, colours);
            AddPlain([a - half, b - half, b + half, a + half], 0, colours);
            AddPlain([d + half, c + half, c - half, d - half], 0, colours);
        }
    }

    private CornerShape ToCorner(float radius, float stroke, float blur) => new(ToPixels(radius), ToPixels(stroke), ToPixels(blur));

    private static Vector2 ToUv(in GlyphPicture picture, Vector2 pixel) =>
        new((picture.X + Half + pixel.X) / GlyphPage.Width, 1 - ((picture.Y + Half + pixel.Y) / GlyphPage.Height));

    // Rounded to half a pixel, so that resizing the window doesn't fill the atlas with new sizes.
    private float ToPixels(float length) => MathF.Round(length * pixelsPerUnit * 2) / 2;

    private void AddQuad(in GlyphPicture picture, Vector2 from, Vector2 to, Vector2 firstPixel, Vector2 lastPixel, in ShapeColours colours)
    {
        var (first, last) = (ToUv(picture, firstPixel), ToUv(picture, lastPixel));
        var (start, end) = (colours.At(from.Y), colours.At(to.Y));
        mesh.Add(picture.Texture!,
        [
            new Vertex(from, first, start),
            new Vertex(new Vector2(to.X, from.Y), new Vector2(last.X, first.Y), start),
            new Vertex(to, last, end),
            new Vertex(new Vector2(from.X, to.Y), new Vector2(first.X, last.Y), end),
        ]);
    }

    /// <param name="lastAlpha">The opacity of the third and the fourth corner.</param>
    private void AddPlain(ReadOnlySpan<Vector2> corners, float lastAlpha, in ShapeColours colours)
    {
        var shape = default(CornerShape);
        var picture = shapes.Get(shape);
        var uv = ToUv(picture, new Vector2(shape.Size - 1));
        mesh.Add(picture.Texture!,
        [
            new Vertex(corners[0], uv, colours.At(corners[0].Y)),
            new Vertex(corners[1], uv, colours.At(corners[1].Y)),
            new Vertex(corners[2], uv, colours.At(corners[2].Y, lastAlpha)),
            new Vertex(corners[3], uv, colours.At(corners[3].Y, lastAlpha)),
        ]);
    }
}

/// <summary>The two upper or the two lower corners of a box. Both pictures have the size that the larger one needs.</summary>
internal readonly record struct CornerPair(CornerShape Left, CornerShape Right)
{
    public int Size => Math.Max(Left.Size, Right.Size);

    /// <summary>From the centre of the first pixel to that of the last.</summary>
    public float Length => Size - 1;
}

/// <summary>A gradient between two colours, from the top to the bottom of an area.</summary>
internal readonly struct ShapeColours(Rect area, Colour top, Colour foot)
{
    private readonly bool _isPlain = top == foot;

    public uint At(float height, float alpha = 1)
    {
        var colour = _isPlain ? top : Colour.Lerp(foot, top, Math.Clamp((height - area.Y) / area.Height, 0, 1));
        return colour.WithAlpha(colour.A * alpha).ToRgba();
    }
}
