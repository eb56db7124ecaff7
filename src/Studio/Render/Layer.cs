using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A picture and the pixel in it that lies on the tile corner (0,0), or on the object's position.</summary>
public sealed record Layer(SKBitmap Bitmap, SKPoint Origin)
{
    /// <summary>Pixels a tile is wide in a traced picture; the game draws at half of it, so zooming in stays sharp.</summary>
    public const int Tile = 200;

    public static Layer Centred(SKBitmap bitmap) => new(bitmap, new(bitmap.Width / 2f, bitmap.Height / 2f));

    /// <summary>Moves the origin to another place, given in tile units.</summary>
    public Layer SeenFrom(Vector3 place, float tile)
    {
        var pixel = Iso.Project(place, tile);
        return this with { Origin = new(MathF.Round(Origin.X + pixel.X), MathF.Round(Origin.Y + pixel.Y)) };
    }
}
