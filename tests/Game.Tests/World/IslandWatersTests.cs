using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandWatersTests
{
    /// <summary>Else a dotted line shows through the water, where its pixels lie just on the seam.</summary>
    [Fact]
    public void No_part_of_the_sea_has_a_corner_on_the_edge_of_another()
    {
        using var time = new TestTime();
        foreach (var setup in IslandSetupReader.LoadAll())
        {
            var surface = IslandWaters.BuildSurface(setup.Tiles.Size, new ShoreMap(setup));
            var corners = surface.Select(Place).Distinct().ToList();
            HashSet<(Vector2, Vector2)> edges = [];
            foreach (var quad in surface.Select(Place).Chunk(4))
            {
                foreach (var (from, to) in new[] { (0, 1), (1, 2), (2, 3), (3, 0), (0, 2) })
                    edges.Add((quad[from], quad[to]));
            }
            var open = edges.Where(edge => corners.Exists(corner => IsBetween(corner, edge.Item1, edge.Item2))).ToList();
            Assert.True(open.Count == 0, $"{setup.Key}: {open.Count} of {edges.Count}, first {open.FirstOrDefault()}");
        }
    }

    private static Vector2 Place(Vertex corner) => new(corner.Position.X, corner.Position.Y);

    private static bool IsBetween(Vector2 corner, Vector2 from, Vector2 to)
    {
        var (way, part) = (to - from, corner - from);
        return (way.X * part.Y) - (way.Y * part.X) == 0 && Vector2.Dot(way, part) is var along && along > 0 && along < way.LengthSquared();
    }
}
