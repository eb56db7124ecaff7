using System.Numerics;

namespace Harborside.Studio;

/// <summary>A round piece of land. Several overlapping ones are combined into an island.</summary>
public readonly record struct Blob(float U, float V, float Radius);

/// <summary>A mountain. A crater is a bowl below the top, open towards the viewer, so that its inside is visible.</summary>
public readonly record struct Peak(float U, float V, float Radius, float Height, bool Crater = false)
{
    public Vector2 Bowl => new(U + 0.13f, V + 0.13f);
    public float Floor => Height * 0.60f;
}

/// <summary>Colours of an island: shore, land, slopes and heights.</summary>
public sealed record Soil(uint Beach, uint Land, uint Meadow, uint Cliff, uint Rock, uint Top);

/// <summary>Heights and colours of an island on the world map, in tiles. Everything is computed from the distance to the shore.</summary>
public sealed record Island(string Name, Vector2 Place, Soil Soil, Blob[] Land, Peak[] Peaks, int Seed)
{
    /// <summary>Pixels of the map per pixel of a rendered picture.</summary>
    public const float Zoom = 1.16f;

    private const float Beach = 0.13f, Step = 0.055f, Cell = 0.028f;

    public float Hills { get; init; } = 0.16f;

    /// <summary>Areas of level ground for buildings.</summary>
    public Blob[] Towns { get; init; } = [];

    /// <summary>Whether there are pale streets between the buildings of a town.</summary>
    public bool Streets { get; init; }

    /// <summary>Whether everything that isn't steep is covered with snow.</summary>
    public bool Snow { get; init; }

    /// <summary>Adds buildings and plants to the island.</summary>
    public Action<Settlement>? Settle { get; init; }

    /// <summary>Returns the distance to the shore, positive on land.</summary>
    public float Inside(Vector2 p)
    {
        var wobble = (Noise.Cloud(p * 1.5f, Seed) - 0.5f) * 0.55f + (Noise.Smooth(p * 6, Seed + 5) - 0.5f) * 0.05f;
        var inside = -9f;
        foreach (var blob in Land)
        {
            var here = blob.Radius - Vector2.Distance(p, new(blob.U, blob.V));
            var near = MathF.Max(0, 0.35f - MathF.Abs(inside - here)) / 0.35f;
            inside = MathF.Max(inside, here) + near * near * 0.0875f;
        }
        return inside + wobble;
    }

    public float Height(Vector2 p)
    {
        var inside = Inside(p);
        if (inside < 0) return inside * 0.5f;
        var level = 0.03f * Noise.Step(0, Beach, inside) + Step * Noise.Step(Beach, Beach + 0.05f, inside);
        var town = Towns.Length == 0 ? 1 : Towns.Min(t => Noise.Step(t.Radius, t.Radius + 0.35f, Vector2.Distance(p, new(t.U, t.V))));
        var height = level + Hills * Noise.Step(0.2f, 0.9f, inside) * Noise.Cloud(p * 1.8f, Seed + 9) * town;
        foreach (var peak in Peaks) height = MathF.Max(height, level + Mountain(peak, p));
        return height;
    }

    /// <summary>Returns the height of a cone with ridges.</summary>
    private float Mountain(Peak peak, Vector2 p)
    {
        var offset = p - new Vector2(peak.U, peak.V);
        var ridges = Noise.Smooth(new(MathF.Atan2(offset.Y, offset.X) * 2.2f + 20, offset.Length() * 2),
            Seed + 3) + 0.5f * Noise.Smooth(p * 7, Seed + 4);
        var away = offset.Length() / peak.Radius * (0.76f + 0.42f * ridges);
        if (away >= 1) return 0;
        var height = peak.Height * MathF.Pow(1 - away, 1.35f);
        return peak.Crater ? MathF.Min(height, peak.Floor + 7 * Vector2.DistanceSquared(p, peak.Bowl)) : height;
    }

    /// <summary>Builds the land with everything on it, in the size of the map.</summary>
    public Mesh Settled()
    {
        var mesh = Relief();
        Settle?.Invoke(new(this, mesh));
        mesh = mesh.Scaled(Zoom, Vector3.Zero);
        return Snow ? mesh.InSnow() : mesh;
    }

    private Mesh Relief()
    {
        var mesh = new Mesh();
        var ground = new Material(Vector3.One) { Pattern = (uv, _) => Ground(uv), Glow = 0.02f };   // a little glow prevents snow
        var reach = Land.Max(b => MathF.Max(MathF.Abs(b.U), MathF.Abs(b.V)) + b.Radius) + 0.3f;
        var count = (int)(reach * 2 / Cell);
        var points = new Vertex[count + 1, count + 1];
        Parallel.For(0, count + 1, x =>
        {
            for (var y = 0; y <= count; y++)
            {
                var p = new Vector2(x * Cell - reach, y * Cell - reach);
                points[x, y] = new(new(p, Height(p)), Normal(p), p);
            }
        });
        for (var x = 0; x < count; x++)
            for (var y = 0; y < count; y++)
            {
                var a = points[x, y];
                var b = points[x + 1, y];
                var c = points[x + 1, y + 1];
                var d = points[x, y + 1];
                mesh.AddAboveGround([a, b, c], ground);
                mesh.AddAboveGround([a, c, d], ground);
            }
        return mesh;
    }

    private Vector3 Normal(Vector2 p)
    {
        const float e = 0.012f;
        return Vector3.Normalize(new((Height(p - new Vector2(e, 0)) - Height(p + new Vector2(e, 0))) / (2 * e),
            (Height(p - new Vector2(0, e)) - Height(p + new Vector2(0, e))) / (2 * e), 1));
    }

    private static bool OnGrid(float x) => MathF.Abs(x / 0.44f - MathF.Round(x / 0.44f)) < 0.075f;

    private Vector3 Ground(Vector2 p)
    {
        float inside = Inside(p), height = Height(p), steep = 1 - Normal(p).Z;
        var meadow = Noise.Step(0.35f, 0.65f, Noise.Cloud(p * 2.6f, Seed + 6));
        var colour = Vector3.Lerp(Colour.Linear(Soil.Land), Colour.Linear(Soil.Meadow), meadow);
        if (Streets && Towns.Any(t => Vector2.Distance(p, new(t.U, t.V)) < t.Radius + 0.1f)
            && (OnGrid(p.X) || OnGrid(p.Y))) colour = Colour.Linear(0xF0E2C6);
        colour = Vector3.Lerp(colour, Colour.Linear(Soil.Rock), Noise.Step(0.16f, 0.34f,
            steep + 0.10f * (Noise.Smooth(p * 12, Seed) - 0.5f)));
        colour = Vector3.Lerp(colour, Colour.Linear(Soil.Top), Noise.Step(0.42f, 0.60f,
            height + 0.14f * (Noise.Smooth(p * 9, Seed + 2) - 0.5f)));
        colour = Vector3.Lerp(colour, Colour.Linear(Soil.Cliff), inside < Beach + 0.055f ? 1 : 0);
        colour = Vector3.Lerp(Colour.Linear(Soil.Beach) * (0.80f + 0.20f * Noise.Step(0.01f, 0.05f, inside)), colour,
            Noise.Step(Beach - 0.005f, Beach + 0.012f, inside));
        return colour * (0.95f + 0.10f * Noise.Smooth(p * 30, Seed + 7));
    }
}
