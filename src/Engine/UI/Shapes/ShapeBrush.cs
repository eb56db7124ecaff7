using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Draws shapes into the mesh of a graphic, each over those before. Two colours form a gradient from the upper to the lower edge.
/// </summary>
public readonly ref struct ShapeBrush
{
    private readonly UIMesh _mesh;
    private readonly ShapeMesh _shapes;
    private readonly Colour _tint;

    internal ShapeBrush(UIMesh mesh, ShapeAtlas atlas, float pixelsPerUnit, Colour tint)
    {
        _mesh = mesh;
        _shapes = new ShapeMesh(mesh, atlas, pixelsPerUnit);
        _tint = tint;
    }

    public void Fill(Rect box, Corners corners, Colour colour) => Fill(box, corners, colour, colour);

    public void Fill(Rect box, Corners corners, Colour top, Colour foot) => _shapes.AddBox(box, corners, 0, 0, Between(box, top, foot));

    /// <summary>Draws a line inside the edge of a box.</summary>
    public void Outline(Rect box, Corners corners, float width, Colour top, Colour foot, float blur = 0) =>
        _shapes.AddBox(box, corners, width, blur, Between(box, top, foot));

    /// <summary>Draws the shadow of a box. The middle stays empty, because the box covers it.</summary>
    public void Shadow(Rect box, Corners corners, float blur, Colour colour) =>
        _shapes.AddBox(box, corners, 0, blur, Between(box, colour, colour));

    /// <summary>
    /// Draws a box with a hole, through which earlier shapes stay visible. If the frame is narrower at the bottom than its corner radius,
    /// the lower corners of the hole follow those of the box.
    /// </summary>
    public void Frame(Rect box, float radius, Rect hole, float holeRadius, Colour top, Colour foot)
    {
        var colours = Between(box, top, foot);
        var (low, overlap) = (hole.Y, _shapes.Pixel);
        _shapes.AddBox(Rect.Between(new(box.X, hole.Top), box.Max), Corners.OfHeights(radius, 0), 0, 0, colours);
        _shapes.AddCornerOfHole(new(hole.X, hole.Top), new(1, -1), holeRadius, colours);
        _shapes.AddCornerOfHole(hole.Max, new(-1, -1), holeRadius, colours);
        if (hole.Y - box.Y >= radius)
        {
            _shapes.AddBox(Rect.Between(box.Min, new(box.Right, hole.Y)), Corners.OfHeights(0, radius), 0, 0, colours);
            _shapes.AddCornerOfHole(new(hole.Right, hole.Y), new(-1, 1), holeRadius, colours);
            _shapes.AddCornerOfHole(hole.Min, new(1, 1), holeRadius, colours);
        }
        else
        {
            low = _shapes.AddFoot(box, radius, hole.X - box.X, colours);
        }
        _shapes.AddBox(Rect.Between(new(box.X, low - overlap), new(hole.X, hole.Top + overlap)), 0, 0, 0, colours);
        _shapes.AddBox(Rect.Between(new(hole.Right, low - overlap), new(box.Right, hole.Top + overlap)), 0, 0, 0, colours);
    }

    /// <summary>Fills a convex polygon, whose corners are given clockwise.</summary>
    public void Polygon(ReadOnlySpan<Vector2> corners, Colour top, Colour foot)
    {
        var (min, max) = (corners[0], corners[0]);
        foreach (var corner in corners)
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        _shapes.AddPolygon(corners, Between(Rect.Between(min, max), top, foot));
    }

    /// <summary>
    /// Fills the area between two lines with the same number of points, both from left to right. Its upper and lower edges are smoothed,
    /// its ends aren't.
    /// </summary>
    public void Band(ReadOnlySpan<Vector2> upper, ReadOnlySpan<Vector2> lower, Colour top, Colour foot)
    {
        var (low, high) = (float.PositiveInfinity, float.NegativeInfinity);
        for (var index = 0; index < upper.Length; index++)
            (low, high) = (Math.Min(low, lower[index].Y), Math.Max(high, upper[index].Y));
        _shapes.AddBand(upper, lower, Between(new Rect(0, low, 0, high - low), top, foot));
    }

    /// <summary>Fills the area between two lines with a part of a picture.</summary>
    /// <param name="area">The area over which the whole picture would be stretched.</param>
    /// <param name="turn">Degrees by which the picture is rotated about its centre, counter-clockwise.</param>
    public void Band(ReadOnlySpan<Vector2> upper, ReadOnlySpan<Vector2> lower, Sprite sprite, Rect area, Colour colour, float turn = 0)
    {
        var rgba = (colour * _tint).ToRgba();
        var back = Matrix3x2.CreateRotation(-float.DegreesToRadians(turn), new Vector2(0.5f));
        for (var index = 1; index < upper.Length; index++)
            _mesh.Add(sprite.Texture, [At(upper[index - 1]), At(upper[index]), At(lower[index]), At(lower[index - 1])]);

        Vertex At(Vector2 point) => new(point, sprite.Uv.Min + (Vector2.Transform((point - area.Min) / area.Size, back) * sprite.Uv.Size), rgba);
    }

    /// <summary>Draws a picture, stretched over an area.</summary>
    /// <param name="part">The part of the picture to show, in fractions of its size; null for all.</param>
    public void Picture(Sprite sprite, Rect area, Colour colour, Rect? part = null)
    {
        var shown = part ?? new Rect(0, 0, 1, 1);
        var uv = Rect.Between(sprite.Uv.Min + (shown.Min * sprite.Uv.Size), sprite.Uv.Min + (shown.Max * sprite.Uv.Size));
        _mesh.AddRect(sprite.Texture, area, uv, colour * _tint);
    }

    private ShapeColours Between(Rect box, Colour top, Colour foot) => new(box, top * _tint, foot * _tint);
}
