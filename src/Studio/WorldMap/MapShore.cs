using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Creates the texture from which the game draws the sea of the world map. It contains the depth, with the same colours as <see
/// cref="Shore"/>. Outside the texture the sea is deep. Its middle is the middle of the map.
/// </summary>
public static class MapShore
{
    /// <summary>Part of the fingerprint. Increase it with every change of the islands' shores.</summary>
    public const int Version = 2;

    public const float PixelsPerUnit = 0.5f;

    private const int Width = 1280, Height = 750;
    private const float Steepness = 3.4f;   // shallow water is narrow at the scale of the map

    public static SKBitmap Paint()
    {
        var pixels = new byte[Width * Height * 4];
        Parallel.For(0, Height, y =>
        {
            for (var x = 0; x < Width; x++)
            {
                var place = new Vector2(x + 0.5f - Width / 2, y + 0.5f - Height / 2) / PixelsPerUnit + WorldMap.Size / 2;
                var i = (y * Width + x) * 4;
                pixels[i] = pixels[i + 1] = Shore.ToGrey(Offshore(place) * Steepness);
                pixels[i + 3] = 255;
            }
        });
        return Pixels.ToBitmap(pixels, Width, Height);
    }

    /// <summary>Returns the distance to the nearest shore, in tiles.</summary>
    public static float Offshore(Vector2 place) => Islands.All.Min(island =>
    {
        var ground = Iso.Ground(place - island.Place, Layer.Tile * Island.Zoom);
        return -island.Inside(new(ground.X, ground.Y));
    });
}
