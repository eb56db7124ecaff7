using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A mountain, a volcano or a dune on land that can't be built on.</summary>
/// <param name="IsHigh">Whether the mountain hides things behind it.</param>
/// <param name="IsIslet">Whether the mountain is surrounded by the sea.</param>
public sealed record Mountain(HashSet<(int U, int V)> Tiles, bool IsHigh, bool IsIslet)
{
    /// <summary>The leftmost tile of the mountain on the screen.</summary>
    public (int U, int V) Left => Tiles.MinBy(tile => tile.U - tile.V);

    public (int U, int V) Right => Tiles.MaxBy(tile => tile.U - tile.V);

    public (int U, int V) Back => Tiles.MinBy(tile => tile.U + tile.V);

    public SKRectI Area => new(
        Tiles.Min(tile => tile.U), Tiles.Min(tile => tile.V), Tiles.Max(tile => tile.U) + 1, Tiles.Max(tile => tile.V) + 1);

    /// <summary>
    /// Finds areas of a map that can't be built on and are large enough for a mountain. Islets usually have only boulders, unless they are
    /// large and bare.
    /// </summary>
    public static IReadOnlyList<Mountain> Find(IslandMap map)
    {
        const int minTiles = 9, minTilesOfIslet = 12, minTilesOfHigh = 20;
        var left = (from v in Enumerable.Range(0, map.SizeV)
                    from u in Enumerable.Range(0, map.SizeU)
                    where map.IsWild(u, v) && map[u, v] != Surface.Beach
                    select (U: u, V: v)).ToHashSet();
        List<Mountain> mountains = [];
        while (left.Count > 0)
        {
            var tiles = new HashSet<(int U, int V)>();
            Take(left.First());
            if (tiles.SelectMany(Around).Any(IsForBuilding))
            {
                if (tiles.Count >= minTiles)
                    mountains.Add(new(tiles, tiles.Count > minTilesOfHigh && tiles.All(tile => map[tile.U, tile.V] != Surface.Sand), IsIslet: false));
            }
            else if (tiles.Count >= minTilesOfIslet && tiles.All(tile => map[tile.U, tile.V] == Surface.Rock))
                mountains.Add(new(tiles, IsHigh: true, IsIslet: true));

            void Take((int U, int V) tile)
            {
                if (!left.Remove(tile)) return;
                tiles.Add(tile);
                foreach (var next in Around(tile)) Take(next);
            }
        }
        return mountains;

        bool IsForBuilding((int U, int V) tile) => map[tile.U, tile.V] != Surface.Water && !map.IsWild(tile.U, tile.V);

        static IEnumerable<(int U, int V)> Around((int U, int V) tile) =>
            Enumerable.Range(0, 9).Select(i => (tile.U + i % 3 - 1, tile.V + i / 3 - 1));
    }
}
