namespace Harborside.Studio.Tests;

/// <summary>The painted coast, with its bays and headlands, must fit the tiles on which players build.</summary>
public sealed class CoastTests
{
    private const int SeaAround = 2;

    public static TheoryData<string> Islands => [.. IslandMap.All.Select(map => map.Name)];

    [Theory, MemberData(nameof(Islands))]
    public void Land_tiles_are_dry_and_connected_water_stays_connected(string island)
    {
        var map = IslandMap.All.First(map => map.Name == island);
        var land = Coast.FindLand(map);
        var tiles = (from v in Enumerable.Range(-SeaAround, map.SizeV + 2 * SeaAround)
                     from u in Enumerable.Range(-SeaAround, map.SizeU + 2 * SeaAround)
                     select (U: u, V: v)).ToHashSet();
        var water = tiles.Where(tile => map[tile.U, tile.V] == Surface.Water).ToHashSet();

        // The middle of each land tile is dry, except at corners, which are rounded.
        Assert.DoesNotContain(tiles.Except(water), tile => land.At(tile.U + 0.5f, tile.V + 0.5f) < 0 && Around(tile).Take(4).Count(water.Contains) < 2);
        var wet = water.Where(tile => land.At(tile.U + 0.5f, tile.V + 0.5f) < 0).ToHashSet();
        Assert.Equal(CountWaters(water, (_, _) => true), CountWaters(wet, IsOpen));

        // Boats can pass from one water tile to the next if the middle of the border between them is wet.
        bool IsOpen((int U, int V) from, (int U, int V) to) => land.At((from.U + to.U + 1) / 2f, (from.V + to.V + 1) / 2f) < 0;
    }

    [Theory, MemberData(nameof(Islands))]
    public void Footpaths_do_not_cross_water(string island)
    {
        var map = IslandMap.All.First(map => map.Name == island);
        Assert.DoesNotContain(map.Paths.SelectMany(path => path), place => map[(int)place.X, (int)place.Y] == Surface.Water);
    }

    private static int CountWaters(HashSet<(int U, int V)> water, Func<(int U, int V), (int U, int V), bool> isOpen)
    {
        var (left, count) = (water.ToHashSet(), 0);
        while (left.Count > 0)
        {
            var reached = new Queue<(int U, int V)>([left.First()]);
            count++;
            left.Remove(reached.Peek());
            while (reached.TryDequeue(out var tile))
                foreach (var next in Around(tile))
                    if (left.Contains(next) && isOpen(tile, next) && left.Remove(next)) reached.Enqueue(next);
        }
        return count;
    }

    /// <summary>Returns the four neighbours at the sides, then the four at the corners.</summary>
    private static IEnumerable<(int U, int V)> Around((int U, int V) tile) =>
        new[] { (1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (-1, -1), (1, -1), (-1, 1) }.Select(way => (tile.U + way.Item1, tile.V + way.Item2));
}
