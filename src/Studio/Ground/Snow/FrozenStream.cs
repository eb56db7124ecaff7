using System.Numerics;

namespace Harborside.Studio;

/// <summary>Frozen streams from a glacier to the sea. Values are the distance from their edge, positive inside.</summary>
public sealed class FrozenStream : Field
{
    // In tiles: visible height of a bank that faces the viewer, and width of the bright edge above it.
    private const float Bank = 0.30f, Rim = 0.08f;

    private static readonly Vector3 Deep = new(0.16f, 0.36f, 0.62f);

    // Offset into the noise, so that the snow on streams isn't the same as on lakes. Where both meet, the ice stays free.
    private static readonly Vector2 Elsewhere = new(7, 17);

    private readonly Earth _snow = Earth.Below(Surface.Snow);
    private readonly List<Vector2> _caves = [];

    public FrozenStream(IslandMap map)
        : base(map.SizeU, map.SizeV)
    {
        Array.Fill(Values, -9);
        foreach (var stream in map.Streams)
        {
            var source = stream.Points[0];
            var isFromMountain = map.Mountains.SelectMany(mountain => mountain.Tiles)
                .Any(tile => Vector2.Distance(new(tile.U, tile.V), source) < 4);
            if (isFromMountain) _caves.Add(source);
            Parallel.For(0, Values.Length, i =>
            {
                var p = PlaceOf(i);
                var (beside, along) = stream.Measure(p);
                var width = stream.Size * (0.55f + 1.2f * Noise.Smooth(p * 0.5f, 122) + 0.3f * (1 - along));
                if (isFromMountain) width *= MathF.Min(1, 0.6f + 2 * along);
                Values[i] = MathF.Max(Values[i], width - MathF.Abs(beside));
            });
        }
    }

    public Vector3 Over(Vector3 snow, Vector2 p)
    {
        var inside = At(p);
        if (inside < -Rim) return snow;
        if (inside < 0) return Vector3.Lerp(snow, Vector3.One, Noise.Step(-Rim, 0, inside));
        const float e = 0.1f;
        var slope = new Vector2(At(p + new Vector2(e, 0)) - At(p - new Vector2(e, 0)), At(p + new Vector2(0, e)) - At(p - new Vector2(0, e)));
        // 1 on the bank that faces the viewer.
        var facing = slope == Vector2.Zero ? 0 : Vector2.Dot(Vector2.Normalize(slope), new(0.7071f));
        // The stream begins in a cave below the snow.
        var cave = _caves.Select(cave => Noise.Step(2.4f, 0.4f, Vector2.Distance(cave, p))).DefaultIfEmpty().Max();
        var bank = Bank * (1 + cave) * Noise.Step(-0.75f, 0.5f, facing);
        if (inside < bank)
            return Vector3.Lerp(_snow.Edge, _snow.Bank, Noise.Step(0.1f, 1, inside / bank + 0.3f * (Noise.Smooth(p * 3, 124) - 0.5f)));
        // Shadow of the bank on the ice.
        return IceAt(p) * Vector3.Lerp(new(0.66f, 0.78f, 0.90f), Vector3.One, Noise.Step(bank, 2 * bank + 0.02f, inside))
            * Vector3.Lerp(Vector3.One, Deep, cave);
    }

    /// <summary>Returns the colour of icicles where a stream falls over the edge of the land, otherwise null.</summary>
    /// <param name="height">Height of that edge, which is 0 at a lake.</param>
    public Vector3? FallAt(Vector2 p, float height)
    {
        if (At(p) < -0.05f) return null;
        if (height < 0.12f) return IceAt(p);
        var icicle = Noise.Smooth(new((p.X - p.Y) * 9, (p.X + p.Y) * 0.8f), 123);
        return Vector3.Lerp(Colour.Linear(0x8FD0EE), Colour.Linear(0xFFFFFF), Noise.Step(0.35f, 0.7f, icicle));
    }

    private Vector3 IceAt(Vector2 p) => IceShore.ColourAt(p + Elsewhere, place => At(place - Elsewhere) + 0.3f);
}
