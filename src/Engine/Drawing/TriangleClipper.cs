using System.Numerics;

namespace Harborside.Engine;

/// <summary>Clips triangles to a rectangle of the window, so that changes in many places can be drawn together.</summary>
internal readonly struct TriangleClipper
{
    /// <summary>A triangle has three corners, and each edge of the rectangle can add one.</summary>
    public const int MaxCorners = 7;

    private readonly Vector4 _left;
    private readonly Vector4 _right;
    private readonly Vector4 _bottom;
    private readonly Vector4 _top;

    // The same edges in one matrix, which compares a point with all of them at once.
    private readonly Matrix4x4 _edges;

    public TriangleClipper(in CameraView cameraView, PixelArea area)
    {
        var viewport = cameraView.Viewport;
        // The view maps the viewport to coordinates from -1 to 1, before they are divided by the distance.
        var transposed = Matrix4x4.Transpose(cameraView.View);
        _left = FindEdge(Vector4.UnitX, area.Left - viewport.Left, viewport.Width);
        _right = -FindEdge(Vector4.UnitX, area.Right - viewport.Left, viewport.Width);
        _bottom = FindEdge(Vector4.UnitY, area.Top - viewport.Top, viewport.Height);
        _top = -FindEdge(Vector4.UnitY, area.Bottom - viewport.Top, viewport.Height);
        _edges = Matrix4x4.Transpose(new Matrix4x4(
            _left.X, _left.Y, _left.Z, _left.W, _right.X, _right.Y, _right.Z, _right.W,
            _bottom.X, _bottom.Y, _bottom.Z, _bottom.W, _top.X, _top.Y, _top.Z, _top.W));

        Vector4 FindEdge(Vector4 axis, int pixel, int pixels) =>
            Vector4.Transform(axis - (Vector4.UnitW * ((2f * pixel / pixels) - 1)), transposed);
    }

    /// <summary>Writes the corners of the convex polygon that remains of a triangle, and returns their number.</summary>
    public int Clip(in Vertex a, in Vertex b, in Vertex c, Span<Vertex> corners)
    {
        var one = Vector4.Transform(a.Position, _edges);
        var two = Vector4.Transform(b.Position, _edges);
        var three = Vector4.Transform(c.Position, _edges);
        if (Vector4.LessThanAny(Vector4.Max(one, Vector4.Max(two, three)), Vector4.Zero))
            return 0;
        corners[0] = a;
        corners[1] = b;
        corners[2] = c;
        var (count, farthest) = (3, Vector4.Min(one, Vector4.Min(two, three)));
        if (farthest.X < 0)
            count = Clip(corners, count, _left);
        if (farthest.Y < 0)
            count = Clip(corners, count, _right);
        if (farthest.Z < 0)
            count = Clip(corners, count, _bottom);
        return farthest.W < 0 ? Clip(corners, count, _top) : count;
    }

    private static int Clip(Span<Vertex> corners, int count, Vector4 edge)
    {
        Span<Vertex> rest = stackalloc Vertex[MaxCorners];
        var left = 0;
        for (var index = 0; index < count; index++)
        {
            ref readonly var corner = ref corners[index];
            ref readonly var next = ref corners[index + 1 == count ? 0 : index + 1];
            var (here, there) = (Vector4.Dot(new Vector4(corner.Position, 1), edge), Vector4.Dot(new Vector4(next.Position, 1), edge));
            if (here >= 0)
                rest[left++] = corner;
            // Always calculated from the inside to the outside: triangles that share this edge must get exactly the same point.
            if (here >= 0 != there >= 0)
                rest[left++] = here >= 0 ? Between(corner, next, here / (here - there)) : Between(next, corner, there / (there - here));
        }
        rest[..left].CopyTo(corners);
        return left;
    }

    private static Vertex Between(in Vertex inside, in Vertex outside, float share) => inside with
    {
        Position = Vector3.Lerp(inside.Position, outside.Position, share),
        Uv = Vector2.Lerp(inside.Uv, outside.Uv, share),
        Colour = inside.Colour == outside.Colour ? inside.Colour : Mix(inside.Colour, outside.Colour, share),
    };

    private static uint Mix(uint inside, uint outside, float share)
    {
        var mixed = 0u;
        for (var shift = 0; shift < 32; shift += 8)
            mixed |= (uint)MathF.Round(float.Lerp((byte)(inside >> shift), (byte)(outside >> shift), share)) << shift;
        return mixed;
    }
}
