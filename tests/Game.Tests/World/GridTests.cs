using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class GridTests
{
    [Fact]
    public void Index_of_an_area_is_its_front_corner()
    {
        var area = new GridArea(new GridIndex(3, 4), new GridSize(2, 2));
        Assert.Equal([new(2, 3), new(3, 3), new(2, 4), new(3, 4)], area.Indices);
        Assert.Equal(new GridPoint(2, 3), area.Center);
        Assert.True(area.IsWithinBounds(new GridArea(new GridIndex(2, 4), new GridSize(1, 2))));
        Assert.False(area.IsWithinBounds(new GridArea(new GridIndex(2, 4), new GridSize(2, 1))));
        Assert.Empty(new GridArea(new GridIndex(3, 4), new GridSize(0, 2)).Indices);
    }

    [Theory]
    [InlineData(Direction.NE, 5, 4)]
    [InlineData(Direction.SE, 6, 5)]
    [InlineData(Direction.SW, 5, 6)]
    [InlineData(Direction.NW, 4, 5)]
    [InlineData(Direction.NW_SE, 4, 5)]
    [InlineData(Direction.SW_NE, 5, 4)]
    [InlineData(Direction.None, 5, 5)]
    [InlineData(Direction.All, 4, 4)]
    public void Neighbour_lies_in_the_given_direction(Direction direction, int u, int v)
    {
        var index = new GridIndex(5, 5);
        Assert.Equal(new GridIndex(u, v), index.GetNeighbour(direction));
        if (direction.IsOneWay())
            Assert.Equal(direction, index.GetSingleMoveDirection(new GridIndex(u, v)));
    }

    [Fact]
    public void Invalid_index_is_not_saved_and_a_missing_one_is_read_as_invalid()
    {
        var storage = new StorageDictionary();
        storage.SetGridIndex("a", new GridIndex(3, 4));
        storage.SetGridIndex("b", GridIndex.Invalid);
        Assert.Equal(new GridIndex(3, 4), storage.GetGridIndex("a"));
        Assert.False(storage.Contains("b"));
        Assert.True(storage.GetGridIndex("b").IsInvalid);
        Assert.Equal("(3,4)", $"{new GridIndex(3, 4)}");
    }

    [Fact]
    public void Shares_of_surface_types_are_rounded_to_twentieths()
    {
        SurfaceType[] surfaces = [SurfaceType.Grass, .. Enumerable.Repeat(SurfaceType.Sand, 7), SurfaceType.Rock, SurfaceType.None];
        var tiles = new TilesData(new GridSize(5, 2), surfaces, [.. surfaces.Select(surface => surface != SurfaceType.Rock)]);
        Assert.Equal([SurfaceType.Grass, SurfaceType.Sand], tiles.SurfaceTypePercentages.Keys);
        Assert.Equal([0.1f, 0.9f], tiles.SurfaceTypePercentages.Values.Select(share => MathF.Round(share, 4)));

        // Each is rounded by itself, so they needn't add up to 100 %.
        var thirds = new TilesData(new GridSize(3, 1), [SurfaceType.Grass, SurfaceType.Sand, SurfaceType.Rock], [true, true, true]);
        Assert.All(thirds.SurfaceTypePercentages.Values, share => Assert.Equal(0.35f, share, precision: 4));
        Assert.Equal(SurfaceType.Sand, tiles.GetSurfaceType(new GridIndex(2, 1)));
        Assert.Equal(SurfaceType.None, tiles.GetSurfaceType(new GridIndex(5, 0)));
        Assert.False(tiles.IsBuildable(new GridIndex(0, -1)));
    }

    [Fact]
    public void Positions_on_the_grid_can_be_calculated_with()
    {
        var (point, index) = (new GridPoint(3, 4), new GridIndex(2, 1));
        Assert.Equal([new(5, 5), new(5, 5), new(1, 3), new(6, 8), new(6, 8), new(1.5f, 2), new(2.5f, 3), new(3, 4)], (GridPoint[])
        [
            point + index, index + point, point - new GridPoint(2, 1), point * 2, 2 * point, point / 2,
            GridPoint.Lerp(new GridPoint(2, 2), point, 0.5f), GridPoint.Lerp(new GridPoint(2, 2), point, 7),
        ]);
        Assert.Equal((5, default), (point.DistanceTo(default), default(GridPoint).Normalized));
        Assert.Equal(1, point.Normalized.DistanceTo(default), precision: 3);
        Assert.Equal([true, false, false], new[] { new GridIndex(2, 2), new(3, 2), index }.Select(index.IsNeighbour));
        var area = new GridArea(new GridIndex(5, 5), new GridSize(2, 3));
        Assert.Equal([new(4, 3.5f), new(3, 2), new(3, 5), new(5, 2)], new[] { area.Center, area.Top, area.Left, area.Right });
    }

    [Fact]
    public void Grid_points_are_converted_to_positions_and_sorting_orders()
    {
        var position = IsometricGridView.GridPointToLocalPosition(new GridPoint(2, 3));
        Assert.Equal(new(-50, -175), position);
        Assert.Equal(new GridPoint(3, 4), IsometricGridView.LocalPositionToGridPoint(position));
        Assert.Equal(
            new GridIndex(2, 3),
            new GridIndex(IsometricGridView.LocalPositionToGridPoint(position + new System.Numerics.Vector2(0, 25))));
        Assert.Equal([40, 30, -3], new[] { (2f, 3f, 1), (2f, 3f, 2), (0.5f, 0.2f, 1) }
            .Select(tile => GridObjectBaseView.GetSortingOrder(
                new GridPoint(tile.Item1, tile.Item2), new GridSize(tile.Item3, tile.Item3))));
    }
}
