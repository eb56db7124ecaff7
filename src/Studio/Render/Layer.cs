using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A picture, and the pixel in it that belongs to the tile corner (0,0) or to the position of the object.</summary>
public sealed record Layer(SKBitmap Bitmap, SKPoint Origin)
{
    /// <summary>
    /// Width of a tile in pixels in rendered pictures. The game draws them at half this size, so that they are sharp when zoomed in.
    /// </summary>
    public const int Tile = 200;

    public static Layer Centred(SKBitmap bitmap) => new(bitmap, new(bitmap.Width / 2f, bitmap.Height / 2f));

    /// <summary>Moves the origin to another position, given in tiles.</summary>
    public Layer SeenFrom(Vector3 place, float tile)
    {
        var pixel = Iso.Project(place, tile);
        return this with { Origin = new(MathF.Round(Origin.X + pixel.X), MathF.Round(Origin.Y + pixel.Y)) };
    }
}
