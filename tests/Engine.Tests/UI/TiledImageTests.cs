using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class TiledImageTests
{
    [Fact]
    public void Tiles_have_gaps_and_shifted_rows_and_are_clipped_at_the_edge()
    {
        using var game = new Headless();
        var tiles = Show(game, new Vector2(200, 100));
        Assert.Equal(15, tiles.Mesh.Vertices.Length / 4);

        // Vertices begin in the upper left corner and go clockwise. Their positions are relative to the pivot.
        Assert.Equal((new Vector2(-96, -14), new Vector2(0, 1)), At(0));
        Assert.Equal((new Vector2(-76, 26), new Vector2(0, 1)), At(5 * 4));

        // The last tile of the second row is shifted beyond the right edge, and the third row extends beyond the upper edge.
        Assert.Equal((new Vector2(100, 26), new Vector2(0.5f, 1)), At((9 * 4) + 1));
        Assert.Equal((new Vector2(-96, 50), new Vector2(0, 0.5f)), At(10 * 4));

        (Vector2 Place, Vector2 Uv) At(int vertex)
        {
            var corner = tiles.Mesh.Vertices[vertex];
            return (new Vector2(corner.Position.X, corner.Position.Y), corner.Uv);
        }
    }

    [Fact]
    public void Too_many_tiles_are_replaced_by_larger_ones()
    {
        using var game = new Headless();
        Assert.InRange(Show(game, new Vector2(12000)).Mesh.Vertices.Length, 60000, 65000);
    }

    private static TiledImage Show(Headless game, Vector2 size)
    {
        var screen = new SceneObject("Screen", new UIRect(), game.Root);
        screen.Add(new Canvas());
        var tiles = new SceneObject("Tiles", new UIRect { SizeDelta = size }, screen).Add(new TiledImage
        {
            Sprite = new Sprite(Texture.FromPixels(32, 32, new uint[32 * 32])),
            ImagePadding = Insets.All(4),
            TileOffsets = [Vector2.Zero, new Vector2(20, 0)],
        });
        game.Frames(1);
        return tiles;
    }
}
