using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// How deep the sea of the map is, for the game to paint water from. Colours mean the same as for <see cref="Shore"/>; beyond the picture it
/// is deep. Its middle is the middle of the map.
/// </summary>
public static class MapShore
{
    /// <summary>Raise it with every change of the islands' shores.</summary>
    public const int Version = 2;

    public const float PixelsPerUnit = 0.5f;

    private const int Width = 1280, Height = 750;
    private const float Steepness = 3.4f;   // from so high above, shallows are narrow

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

    /// <summary>Distance to the nearest shore in tiles.</summary>
    public static float Offshore(Vector2 place) => Islands.All.Min(island =>
    {
        var ground = Iso.Ground(place - island.Place, Layer.Tile * Island.Zoom);
        return -island.Inside(new(ground.X, ground.Y));
    });
}
