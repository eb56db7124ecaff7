/*
 * Checks each high mountain's drawing order against the tiles around it, and the height of the
 * snowy island's terrain on and off the land for building.
 */
namespace Harborside.Studio.Tests;

/// <summary>
/// The game draws the upper part of a mountain again among the buildings. Its drawing order is that of the leftmost or rightmost tile of
/// the mountain.
/// </summary>
public sealed class MountainTests
{
    public static TheoryData<string> Islands => [.. IslandMap.All.Select(map => map.Name)];

    [Theory, MemberData(nameof(Islands))]
    public void Peaks_hide_buildings_behind_them_but_not_in_front_of_them(string island)
    {
        foreach (var mountain in IslandMap.All.First(map => map.Name == island).Mountains.Where(mountain => mountain.IsHigh))
        {
            var top = mountain.Tiles.MinBy(tile => tile.U + tile.V);
            Assert.All(mountain.Tiles, tile =>
            {
                // Tiles to the left of the top, with a smaller U - V, are compared with the
                // mountain's left end, the others with its right.
                var end = tile.U - tile.V < top.U - top.V ? mountain.Left : mountain.Right;
                var (place, order) = (tile.U + tile.V, end.U + end.V);
                // A diagonal step changes U + V by 2. For a lone tile at (4, 6), the neighbours
                // have sums of 8 and 12, so the order must be 9, 10 or 11.
                if (!mountain.Tiles.Contains((tile.U - 1, tile.V - 1))) Assert.True(place - 2 < order, "A building behind is visible.");
                if (!mountain.Tiles.Contains((tile.U + 1, tile.V + 1))) Assert.True(place + 2 > order, "A building in front is hidden.");
            });
        }
    }

    [Fact]
    public void Snowy_slopes_are_low_on_land_that_can_be_built_on()
    {
        var map = IslandMap.All.First(map => map.Soil == Surface.Snow);
        var terrain = new Terrain(map);
        var highest = 0f;
        for (var v = 0; v < map.SizeV; v++)
            for (var u = 0; u < map.SizeU; u++)
                if (!map.IsWild(u, v)) highest = MathF.Max(highest, terrain.At(u + 0.5f, v + 0.5f));
        // The lower limit also fails the test if no tile was measured, since highest then stays 0.
        Assert.InRange(highest, 0.2f, 2);
        Assert.True(terrain.Highest > 5, "The mountains themselves are high.");
    }
}
