using System.Numerics;

namespace Harborside.Studio;

/// <summary>Shape of a volcano, with gullies and ribs between them.</summary>
/// <param name="reachAt">Returns the distance from the middle to the foot, for a direction.</param>
/// <param name="crater">Radius of the crater, as a share of the distance to the foot.</param>
public sealed class Cone(Vector2 place, Func<float, float> reachAt, float height, float crater, int ribs, int seed)
{
    // The direction to the viewer. It is in the middle of a gully, and the rim of the crater is broken there.
    private const float ToViewer = MathF.PI / 4, Steepness = 1.45f;

    /// <summary>For gullies with lava: half the width of the channel.</summary>
    public IReadOnlyDictionary<int, float> Channels { get; init; } = new Dictionary<int, float>();

    public Vector2 Place => place;

    public float Height => height;

    public int Ribs => ribs;

    public int Seed => seed;

    /// <summary>Radius of the rim, as a share of the distance to the foot.</summary>
    public float RimShare => crater;

    /// <summary>The middle of the lava in the crater.</summary>
    public Vector3 Crater => new(place, Lake);

    public float LakeReach => 0.92f * crater * reachAt(0);

    public float Lake => height * (MathF.Pow(1 - crater, Steepness) - 0.035f);

    public void AddTo(Mesh mesh, VolcanicRock rock)
    {
        const float fineness = 0.08f;
        var (columns, rows) = ((int)(0.62f * MathF.Tau * reachAt(0) / fineness), (int)(1.25f * height / fineness));
        var points = new Vector3[columns + 1, rows + 1];
        Parallel.For(0, columns + 1, i =>
        {
            for (var j = 0; j <= rows; j++) points[i, j] = At(ribs * (i % columns) / (float)columns, (j - 12f) / (rows - 12));
        });
        mesh.Cover(points, rock.Slope);
        new ConeRocks(this, mesh, rock).Add();
    }

    /// <param name="turn">Number of gullies between the position and the gully that faces the viewer.</param>
    /// <param name="down">0 at the rim, 1 at the foot, negative in the crater.</param>
    public Vector3 At(float turn, float down)
    {
        var share = Outwards(down);
        var gully = (int)MathF.Floor(turn);
        var angle = AngleOf(turn, share);
        var (sin, cos) = MathF.SinCos(angle);
        var (way, away) = (new Vector2(cos, sin), share * reachAt(angle));
        if (down < 0)
        {
            var deep = MathF.Min(1, -down * 9);
            return new(place + way * away * (1 - 0.45f * deep), float.Lerp(Rim(angle), Lake - 0.5f, deep));
        }

        // A rib has a crest and a flat face on each side.
        var (rise, width) = (RiseAt(turn, down), away * MathF.Tau / ribs);
        var depth = MathF.Min(0.80f * width, 1.5f) * (IsLow(gully) ? 0.42f : 0.7f + 0.6f * Noise.Hash(gully, 2, seed))
            * Noise.Step(0, 0.3f, down) * Noise.Step(1.05f, 0.6f, down);
        var (bank, channel) = ToChannel(turn, down);
        if (channel > 0)
        {
            // The floor of a lava channel is level from one side to the other.
            var (middle, side) = (MathF.Round(turn) % ribs, (channel + 0.12f) / width);
            rise = MathF.Max(rise, MathF.Max(RiseAt(middle + side, down), RiseAt((middle - side + ribs) % ribs, down)));
        }
        var relief = depth * (rise - 0.6f);
        if (channel > 0) relief += 0.12f * Noise.Step(channel + 0.08f, channel + 0.15f, bank) * Noise.Step(channel + 0.4f, channel + 0.2f, bank);
        var z = float.Lerp(Rim(angle), height * MathF.Pow(1 - share, Steepness), Noise.Step(0, 0.2f, down));
        return new Vector3(place + way * away, z) + relief * new Vector3(way * 0.75f, 0.66f) - new Vector3(0, 0, 0.12f * Noise.Step(0.9f, 1, down));
    }

    /// <summary>Returns how wide a lava stream is, relative to its width at the top.</summary>
    public static float WidthOf(float down) => 0.55f + 0.75f * down;

    /// <summary>Returns the distance of a position on the ground from the middle, as a share of the distance to the foot.</summary>
    public float ShareAt(Vector2 p) => Vector2.Distance(p, place) / reachAt(MathF.Atan2(p.Y - place.Y, p.X - place.X));

    public float WidthOfRib(float turn, float down)
    {
        var share = Outwards(down);
        return share * reachAt(AngleOf(turn, share)) * MathF.Tau / ribs;
    }

    /// <summary>Returns the direction of a position, seen from the middle.</summary>
    public float WayTo(float turn, float down) => AngleOf(turn, Outwards(down));

    /// <summary>Returns whether a rib is lower, so that the lava stream behind it stays visible.</summary>
    public bool IsLow(int rib) => Channels.ContainsKey(rib % ribs);

    /// <summary>Returns 0 in a gully and 1 on a crest.</summary>
    public float RiseAt(float turn, float down)
    {
        var share = Outwards(down);
        var gully = (int)MathF.Floor(turn);
        var crest = 0.5f + 0.24f * (Noise.Hash(gully, 1, seed) - 0.5f) + 0.3f * (Noise.Smooth(new(4 * share, gully), seed + 1) - 0.5f);
        return turn - gully < crest ? (turn - gully) / crest : (1 - turn + gully) / (1 - crest);
    }

    /// <summary>Returns the distance to the middle of the nearest gully, and half the width of the lava there.</summary>
    public (float Away, float Channel) ToChannel(float turn, float down)
    {
        var nearest = (int)MathF.Round(turn);
        return (MathF.Abs(turn - nearest) * WidthOfRib(turn, down), Channels.GetValueOrDefault(nearest % ribs) * WidthOf(down));
    }

    /// <summary>Returns the distance from the middle, as a share of the distance to the foot.</summary>
    private float Outwards(float down) => crater + (1 - crater) * MathF.Max(0, down);

    private float Rim(float angle)
    {
        var away = MathF.Abs(MathF.IEEERemainder(angle - ToViewer, MathF.Tau));
        return Lake + height * (0.015f + Noise.Step(0.6f, 1.5f, away) * (0.05f + 0.06f * Noise.Smooth(new(angle * 1.9f + 9, 0), seed + 5)));
    }

    private float AngleOf(float turn, float share)
    {
        var gully = (int)MathF.Floor(turn);
        return float.Lerp(GullyAngle(gully, share), GullyAngle(gully + 1, share), turn - gully);
    }

    private float GullyAngle(int gully, float share)
    {
        var i = gully % ribs;
        var bend = (Channels.ContainsKey(i) ? 0.55f : 0.8f) * (Noise.Smooth(new(share * 4.6f, i * 7), seed + 6) - 0.5f);
        return ToViewer + (gully + 0.5f * (Noise.Hash(i, 3, seed) - 0.5f) + bend) * MathF.Tau / ribs;
    }
}
