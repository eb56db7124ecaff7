namespace Harborside.Game.World;

/// <summary>The picture from which the sea of an island is computed: it knows where water is, whatever the tiles say.</summary>
public sealed class ShoreMap
{
    /// <summary>What it shows beyond the island's tiles.</summary>
    public const int Margin = 6;

    private readonly int _cells;

    public ShoreMap(IslandSetup setup)
    {
        Picture = Resources.Pictures.ReadTexture(GetPictureName(setup), isPrecise: true);
        _cells = Picture.Width / (setup.Tiles.Size.U + (2 * Margin));
    }

    public Texture Picture { get; }

    /// <summary>Begins to read its picture on another core, for the view that will soon be made.</summary>
    public static void ReadAhead(IslandSetup setup) => Resources.Pictures.ReadTextureAhead(GetPictureName(setup), isPrecise: true);

    /// <summary>How many tiles of water lie between the middle of a tile and the nearest land or ice; not above 0 on them.</summary>
    public float GetOffshore(GridIndex tile)
    {
        var (x, y) = (GetCell(tile.U, Picture.Width), GetCell(tile.V, Picture.Height));
        var share = (Picture.Pixels[x + (y * Picture.Width)] & 0xFF) / 255f;
        return (1.6f * share / (1.004f - share)) - 0.4f;
    }

    /// <summary>Whether waves reach any part of a tile.</summary>
    public bool IsWet(GridIndex tile)
    {
        var (left, top) = ((tile.U + Margin) * _cells, (tile.V + Margin) * _cells);
        for (var y = top - 1; y <= top + _cells; y++)
        {
            // Far from all water there is no red.
            foreach (var pixel in Picture.Pixels.Slice((y * Picture.Width) + left - 1, _cells + 2))
            {
                if ((pixel & 0xFF) > 0)
                    return true;
            }
        }
        return false;
    }

    private static string GetPictureName(IslandSetup setup) => $"ground-{setup.Key}-shore";

    private int GetCell(int place, int size) => Math.Clamp((int)((place + Margin + 0.5f) * _cells), 0, size - 1);
}
