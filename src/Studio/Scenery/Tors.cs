/*
 * Builds two groups of standing stones with plants around them. Works describes the stones as
 * offsets from the middle of the tile, with a width and a height, and Build sets up each one and
 * then dresses it with rocks, bushes and sometimes a tree. AboveGround comes last, when the mesh
 * is complete.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Rocks in meadows. As for all <see cref="IslandMap.Sights"/>, the island maps contain the position of each.</summary>
public sealed class Tors : ICatalogue
{
    private static readonly uint[] Leaves = [0x4E9E38, 0x6DB03A, 0x5CA832];

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("meadowTor", () =>
            Build(23, (-0.30f, -0.30f, 0.84f, 1.15f), (0.62f, -0.56f, 0.64f, 0.85f), (-0.66f, 0.66f, 0.58f, 0.62f), (0.46f, 0.44f, 0.46f, 0.4f))),
        .. GridObject.Scenery("meadowRocks", () => Build(5, (0, 0, 0.56f, 0.95f), (0.52f, 0.10f, 0.36f, 0.55f), (-0.36f, 0.52f, 0.28f, 0.34f))),
    ];

    /// <param name="stones">Position, width and height of each stone.</param>
    private static Mesh Build(int seed, params (float U, float V, float Size, float Height)[] stones)
    {
        var mesh = new Mesh();
        var middle = new Vector2(0.5f);
        foreach (var (i, (u, v, size, height)) in stones.Index())
        {
            var foot = middle + new Vector2(u, v);
            Monolith.Stand(mesh, Monolith.Block, foot, size, height, seed + 7 * i);
            // The first stone stays bare, and narrow ones get no tree. In meadowTor the second and
            // third qualify, in meadowRocks none. The tree starts 0.05 below the top so that it
            // doesn't float.
            if (i > 0 && size > 0.5f)
                mesh.Merge(Scenery.Plant(m => m.Tree(0, 0, 0.62f, Leaves[i % Leaves.Length], seed + i)), new(foot, height - 0.05f));
            for (var bush = 0; bush < 4; bush++)
            {
                // Steps of 1.7 radians, a little over a quarter turn, spread the four plants and
                // rocks around the stone.
                var (sin, cos) = MathF.SinCos(bush * 1.7f + i + seed);
                var place = foot + 1.1f * size * new Vector2(cos, sin);
                var chance = Noise.Hash(i, bush, seed);
                if (bush % 2 == 1) mesh.Rock(new(place, 0), 0.08f + 0.10f * chance, i + bush, 0xC8BCAA);
                else mesh.Bush(place.X, place.Y, 0.13f + 0.08f * chance, Leaves[(i + bush) % Leaves.Length], seed + i + bush);
            }
        }
        return mesh.AboveGround();
    }
}
