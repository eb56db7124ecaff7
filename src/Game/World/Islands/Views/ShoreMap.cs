namespace Harborside.Game.World;

/// <summary>
/// The picture with the distance to the shore and the depth of the water, from which the sea of an island is drawn. The picture decides
/// where water is, not the surfaces of the tiles.
/// </summary>
public sealed class ShoreMap
{
    /// <summary>How many tiles the picture covers beyond each side of the island's grid.</summary>
    public const int Margin = 6;

    private readonly int _pixelsPerTile;

    public ShoreMap(IslandSetup setup)
    {
        Picture = Resources.Pictures.ReadTexture(GetPictureName(setup), isPrecise: true);
        _pixelsPerTile = Picture.Width / (setup.Tiles.Size.U + (2 * Margin));
    }

    public Texture Picture { get; }

    /// <summary>Starts to load the picture on a worker thread, for a view that will be created soon.</summary>
    public static void ReadAhead(IslandSetup setup) => Resources.Pictures.StartReadingTexture(GetPictureName(setup), isPrecise: true);

    /// <summary>The number of tiles between the centre of a tile and the nearest land or ice; 0 or less on land and ice.</summary>
    public float GetOffshore(GridIndex tile)
    {
        var (x, y) = (GetPixel(tile.U, Picture.Width), GetPixel(tile.V, Picture.Height));
        var share = (Picture.Pixels[x + (y * Picture.Width)] & 0xFF) / 255f;
        return (1.6f * share / (1.004f - share)) - 0.4f;
    }

    /// <summary>Whether the water or its waves reach any part of a tile.</summary>
    public bool IsWet(GridIndex tile)
    {
        var (left, top) = ((tile.U + Margin) * _pixelsPerTile, (tile.V + Margin) * _pixelsPerTile);
        for (var y = top - 1; y <= top + _pixelsPerTile; y++)
        {
            // The red channel is 0 on land that waves don't reach.
            foreach (var pixel in Picture.Pixels.Slice((y * Picture.Width) + left - 1, _pixelsPerTile + 2))
            {
                if ((pixel & 0xFF) > 0)
                    return true;
            }
        }
        return false;
    }

    private static string GetPictureName(IslandSetup setup) => $"ground-{setup.Key}-shore";

    private int GetPixel(int place, int size) => Math.Clamp((int)((place + Margin + 0.5f) * _pixelsPerTile), 0, size - 1);
}
