using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// A sprite that is repeated over its rectangle from the lower left corner on, with gaps, and with rows that may be moved as those of
/// bricks are.
/// </summary>
public sealed class TiledImage : Graphic
{
    private const int MostTiles = 16250;

    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What stays free around each tile.</summary>
    public Insets ImagePadding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How far each row is moved. The last one is followed by the first again.</summary>
    public IReadOnlyList<Vector2> TileOffsets
    {
        get;
        set => Set(ref field, value);
    } = [];

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        if (Sprite is not { } sprite)
            return;
        var (area, size) = (Object.Rect.Rect, sprite.Size);
        var gaps = new Vector2(ImagePadding.Horizontal, ImagePadding.Vertical);
        var count = area.Size / (size + gaps);
        if (MathF.Ceiling(count.X) * MathF.Ceiling(count.Y) > MostTiles)
        {
            Log.Error($"Too many sprite tiles on Image \"{Object.Name}\". The tile size will be increased.");
            var scale = MathF.Sqrt(count.X * count.Y / MostTiles) * 1.02f;
            (size, gaps, count) = (size * scale, gaps * scale, count / scale);
        }
        var corner = area.Min + new Vector2(ImagePadding.Left, ImagePadding.Bottom);
        for (var row = 0; row < count.Y; row++)
        {
            var offset = TileOffsets.Count > 0 ? TileOffsets[row % TileOffsets.Count] : Vector2.Zero;
            for (var column = 0; column < count.X; column++)
            {
                var place = corner + offset + ((size + gaps) * new Vector2(column, row));
                AddTile(mesh, sprite, Rect.Between(place, place + size), area);
            }
        }
    }

    // What reaches over the edge of the rectangle is cut off.
    private void AddTile(UIMesh mesh, Sprite sprite, Rect tile, Rect area)
    {
        var seen = tile.Intersect(area);
        if (seen.Width <= 0 || seen.Height <= 0)
            return;
        var uv = Rect.Between(ToUv(seen.Min), ToUv(seen.Max));
        mesh.AddRect(sprite.Texture, seen, uv, Colour);

        Vector2 ToUv(Vector2 point) => sprite.Uv.Min + ((point - tile.Min) / tile.Size * sprite.Uv.Size);
    }
}
