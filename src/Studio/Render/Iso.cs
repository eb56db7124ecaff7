using System.Numerics;

namespace Harborside.Studio;

/// <summary>The projection of the game: u to the lower right, v to the lower left, z up; a tile is twice as wide as high.</summary>
public static class Iso
{
    /// <summary>Pixels per pixel of tile width for one tile unit of height.</summary>
    public const float HeightScale = 0.61237f;

    public static readonly Vector3 ToCamera = Vector3.Normalize(new(1, 1, 0.81650f));
    public static readonly Vector3 ScreenRight = Vector3.Normalize(new(1, -1, 0));
    public static readonly Vector3 ScreenUp = Vector3.Normalize(new(-0.35355f, -0.35355f, 0.86603f));

    /// <summary>Returns the position in pixels, relative to the tile corner (0,0), for tiles with a given width in pixels.</summary>
    public static Vector2 Project(Vector3 p, float tile) =>
        new((p.X - p.Y) * tile / 2, (p.X + p.Y) * tile / 4 - p.Z * tile * HeightScale);

    /// <summary>Returns the position on the ground at a pixel.</summary>
    public static Vector3 Ground(Vector2 pixel, float tile)
    {
        float across = pixel.X * 2 / tile, down = pixel.Y * 4 / tile;
        return new((down + across) / 2, (down - across) / 2, 0);
    }
}
