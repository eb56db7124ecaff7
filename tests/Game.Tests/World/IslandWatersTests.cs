using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandWatersTests
{
    /// <summary>A corner on the edge of another quad causes rounding errors, which leave a dotted line of gaps in the water.</summary>
    [Fact]
    public void Water_surface_has_no_corner_on_the_edge_of_another_quad()
    {
        using var time = new TestTime();
        foreach (var setup in IslandSetupReader.LoadAll())
        {
            var surface = IslandWaters.BuildSurface(setup.Tiles.Size, new ShoreMap(setup));
            var corners = surface.Select(GetPosition).Distinct().ToList();
            HashSet<(Vector2, Vector2)> edges = [];
            foreach (var quad in surface.Select(GetPosition).Chunk(4))
            {
                foreach (var (from, to) in new[] { (0, 1), (1, 2), (2, 3), (3, 0), (0, 2) })
                    edges.Add((quad[from], quad[to]));
            }
            var split = edges.Where(edge => corners.Exists(corner => IsBetween(corner, edge.Item1, edge.Item2))).ToList();
            Assert.True(split.Count == 0, $"{setup.Key}: {split.Count} of {edges.Count}, first {split.FirstOrDefault()}");
        }
    }

    private static Vector2 GetPosition(Vertex corner) => new(corner.Position.X, corner.Position.Y);

    private static bool IsBetween(Vector2 corner, Vector2 from, Vector2 to)
    {
        var (direction, offset) = (to - from, corner - from);
        return (direction.X * offset.Y) - (direction.Y * offset.X) == 0 && Vector2.Dot(direction, offset) is var along && along > 0
            && along < direction.LengthSquared();
    }
}
