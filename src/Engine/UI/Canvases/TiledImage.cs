using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// A sprite that is repeated over its rectangle, beginning in the lower left corner. There can be gaps, and rows can be shifted like those
/// of bricks.
/// </summary>
public sealed class TiledImage : Graphic
{
    private const int MaxTiles = 16250;

    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The gaps around each tile.</summary>
    public Insets ImagePadding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>By how much each row is shifted. After the last value, the first is used again.</summary>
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
        if (MathF.Ceiling(count.X) * MathF.Ceiling(count.Y) > MaxTiles)
        {
            Log.Error($"Too many sprite tiles on Image \"{Object.Name}\". The tile size will be increased.");
            var scale = MathF.Sqrt(count.X * count.Y / MaxTiles) * 1.02f;
            size *= scale;
            gaps *= scale;
            count /= scale;
        }
        var corner = area.Min + new Vector2(ImagePadding.Left, ImagePadding.Bottom);
        for (var row = 0; row < count.Y; row++)
        {
            var offset = TileOffsets.Count > 0 ? TileOffsets[row % TileOffsets.Count] : Vector2.Zero;
            for (var column = 0; column < count.X; column++)
            {
                var position = corner + offset + ((size + gaps) * new Vector2(column, row));
                AddTile(mesh, sprite, Rect.Between(position, position + size), area);
            }
        }
    }

    // Clips tiles at the edge of the rectangle.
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
