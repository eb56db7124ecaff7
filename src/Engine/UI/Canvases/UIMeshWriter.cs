using System.Numerics;

namespace Harborside.Engine;

internal static class UIMeshWriter
{
    /// <summary>Converts a graphic's mesh to world coordinates, and returns the area that it covers.</summary>
    public static Rect Write(ReadOnlySpan<Vertex> mesh, Span<Vertex> target, Graphic graphic, float alpha, float pixelsPerUnit)
    {
        var transform = graphic.Transform.World;
        if (graphic.AlignsToPixels && transform is { M12: 0, M21: 0 })
        {
            transform.M31 = MathF.Round(transform.M31 * pixelsPerUnit) / pixelsPerUnit;
            transform.M32 = MathF.Round(transform.M32 * pixelsPerUnit) / pixelsPerUnit;
        }
        var depth = graphic.Transform.WorldDepth;
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var index = 0; index < mesh.Length; index++)
        {
            ref readonly var source = ref mesh[index];
            var position = Vector2.Transform(new Vector2(source.Position.X, source.Position.Y), transform);
            min = Vector2.Min(min, position);
            max = Vector2.Max(max, position);
            target[index] = source with { Position = new Vector3(position, depth), Colour = Fade(source.Colour, alpha) };
        }
        return mesh.IsEmpty ? default : Rect.Between(min, max);
    }

    private static uint Fade(uint colour, float alpha) =>
        alpha >= 1 ? colour : (colour & 0xFFFFFF) | ((uint)((colour >> 24) * alpha) << 24);
}
