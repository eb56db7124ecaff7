using System.Numerics;

namespace Harborside.Studio;

/// <summary>Adds small copies of the game's buildings and plants to an island of the world map.</summary>
public sealed class Settlement(Island island, Mesh mesh)
{
    private readonly List<Blob> _taken = [];

    public Mesh Mesh => mesh;

    /// <summary>Adds a building, scaled down. Its plot is size tiles wide, and its middle is at (u, v).</summary>
    public void Build(Mesh building, float u, float v, float scale = 0.20f, float size = 1)
    {
        _taken.Add(new(u, v, scale * size * 0.75f));
        mesh.Merge(building.Scaled(scale, new(size / 2, size / 2, 0)), new(u, v, island.Height(new(u, v))));
    }

    /// <summary>Adds a building of the game by its name.</summary>
    public void Build(string key, float u, float v, float scale)
    {
        var building = Catalogue.All.OfType<SolidPicture>().First(w => w.Name == key);
        Build(building.Build()[0], u, v, scale, building.Pivot.X);
    }

    /// <summary>Distributes plants where the ground is neither steep nor occupied. Share is the covered part of the ground.</summary>
    public void Grow(Func<int, Mesh> plant, float scale, float share, float gap = 0.15f, float shore = 0.22f, float reach = 2.6f)
    {
        Mesh[] kinds = [.. Enumerable.Range(0, 4).Select(i => plant(i).Scaled(scale, new(0.5f, 0.5f, 0)))];
        var count = (int)(reach * 2 / gap);
        for (var x = 0; x < count; x++)
            for (var y = 0; y < count; y++)
            {
                var p = new Vector2(x + Noise.Hash(x, y, island.Seed), y + Noise.Hash(x, y, island.Seed + 1)) * gap - new Vector2(reach);
                if (island.Inside(p) < shore || Noise.Cloud(p * 1.7f, island.Seed + 12) > 0.28f + share * 0.45f) continue;
                var height = island.Height(p);
                if (MathF.Abs(island.Height(p + new Vector2(0.04f, 0.04f)) - height) > 0.035f || height > 0.45f) continue;
                if (_taken.Any(t => Vector2.Distance(p, new(t.U, t.V)) < t.Radius + scale * 0.2f)) continue;
                mesh.Merge(kinds[(x * 7 + y) % kinds.Length], new(p, height - 0.004f));
            }
    }

    /// <summary>Returns whether something small can be at a position: on land, and not inside a building.</summary>
    public bool IsFree(Vector2 place) =>
        island.Inside(place) > 0.2f && !_taken.Any(t => Vector2.Distance(place, new(t.U, t.V)) < t.Radius + 0.05f);

    /// <summary>Keeps an area free of plants.</summary>
    public void Clear(float u, float v, float radius) => _taken.Add(new(u, v, radius));

    public void Lake(float u, float v, float radius, Material water)
    {
        mesh.Lathe(new(u, v, island.Height(new(u, v)) + 0.006f), [new(radius, 0), new(0, 0.001f)], water, 32);
        Clear(u, v, radius + 0.04f);
    }

    public void Igloo(float u, float v)
    {
        var (place, snow) = (new Vector3(u, v, island.Height(new(u, v))), Paint.Stone(0xF4FAFF));
        mesh.Ellipsoid(place, new(0.085f), snow, 14);
        mesh.Ellipsoid(place + new Vector3(0.05f, 0.05f, 0), new(0.055f, 0.055f, 0.05f), snow, 10);
        mesh.Ellipsoid(place + new Vector3(0.085f, 0.085f, 0), new(0.024f, 0.024f, 0.036f), Paint.Lamp(0x3A5A8C), 8);
        Clear(u, v, 0.12f);
    }

    /// <summary>Adds lava that flows downhill.</summary>
    public void Stream(Vector2 from, float width, int steps = 46)
    {
        var lava = new Material(Colour.Linear(0xFF8A1E)) { Glow = 0.85f };
        var place = from;
        var heading = Vector2.Normalize(from - new Vector2(-0.15f, -0.20f));
        var bank = Vector2.Zero;
        for (var i = 0; i < steps; i++)
        {
            const float e = 0.05f;
            var fall = new Vector2(island.Height(place - new Vector2(e, 0)) - island.Height(place + new Vector2(e, 0)),
                island.Height(place - new Vector2(0, e)) - island.Height(place + new Vector2(0, e)));
            fall += new Vector2(-fall.Y, fall.X) * 0.65f * MathF.Sin(i * 0.42f + width * 300);
            heading = Vector2.Normalize(heading * 0.6f + Vector2.Normalize(fall + new Vector2(1e-4f)) * 0.4f);
            var next = place + heading * 0.028f;
            var side = new Vector2(-heading.Y, heading.X) * width * (1 - 0.6f * i / steps)
                * (0.7f + 0.6f * Noise.Smooth(new(i * 0.35f, width * 90)));
            Vector3 At(Vector2 p) => new(p, island.Height(p) + 0.012f);
            mesh.Flat(At(place - bank), At(place + bank), At(next + side), lava);
            mesh.Flat(At(place - bank), At(next + side), At(next - side), lava);
            (place, bank) = (next, side);
        }
    }
}
