using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Paints the gradual transition from grass to sand: first the grass becomes ragged, then there are only single tufts, which become fewer.
/// </summary>
public sealed class Fringe
{
    private const float Apart = 0.30f;

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Tufts = GroundSprite.Four(
        i => Tuft(i, 0x7DB83A, 0xB6D65A), i => Tuft(i + 4, 0x9CB850, 0xD8DC86));

    private readonly Coast _coast;
    private readonly Scattered _tufts;

    public Fringe(IslandMap map, Coast coast)
    {
        _coast = coast;
        _tufts = new(FindTufts(map));
    }

    public void Draw(SKCanvas canvas, Vector2 corner) => _tufts.Draw(canvas, corner);

    /// <param name="step">Height of the step at the edge of the turf, from 0 to 1.</param>
    public Vector3 Over(Vector2 p, Vector3 sand, Func<Vector3> grass, float step)
    {
        if (_coast.TurfAt(p) < -1.1f) return sand;
        var here = GrownAt(p, step);
        if (here < 1)
        {
            // On the side of the viewer, the soil below the grass and its shadow on the sand are visible.
            var lip = 0.03f + 0.07f * Noise.Cloud(p * 0.8f, 132);
            if (IsBelow(2.1f * lip)) sand *= new Vector3(0.78f, 0.74f, 0.72f);
            if (IsBelow(lip)) sand = Vector3.Lerp(Colour.Linear(0xA06A34), Colour.Linear(0xC9904E), Noise.Smooth(p * 9, 133));
            if (here == 0) return sand;
        }
        // Sunny and shaded sides of gentle hills.
        var roll = 3.2f * (Surfaces.Rolling(p, 2.6f, 134) - 1);
        var side = roll > 0 ? new Vector3(1.24f, 1.16f, 1.10f) : new(0.66f, 0.78f, 0.66f);
        var light = Vector3.Lerp(Vector3.One, side, MathF.Min(1, MathF.Abs(roll)));
        var isTip = GrownAt(p - new Vector2(0.025f), step) < here;
        return Vector3.Lerp(sand, grass() * light * (isTip ? 1.2f : 1), here);

        bool IsBelow(float reach) => GrownAt(p - new Vector2(reach), step) > 0.5f
            || GrownAt(p + 0.6f * reach * new Vector2(1, -1), step) > 0.5f || GrownAt(p + 0.6f * reach * new Vector2(-1, 1), step) > 0.5f;
    }

    private IEnumerable<(Vector3 Foot, GroundSprite Sprite)> FindTufts(IslandMap map)
    {
        foreach (var (p, column, row) in Scattered.FindPlaces(map, Apart, disorder: 1, 124))
        {
            if (_coast.Land.At(p) < 0.9f) continue;
            var turf = _coast.TurfAt(p);
            // Tufts stand in groups on the turf, become fewer beyond its edge, and grow on low dunes far from it.
            var share = turf > 0.2f ? 0.30f * Noise.Step(0.58f, 0.66f, Noise.Cloud(p * 0.55f, 131))
                : MathF.Max(0.30f * Noise.Step(0.66f, 0.76f, Noise.Cloud(p * 0.36f, 127)),
                    0.60f * Noise.Step(-1.1f, 0.1f, turf) * Noise.Step(0.46f, 0.58f, Noise.Cloud(p * 0.5f, 126)));
            if (Noise.Hash(column, row, 128) < share)
                yield return (new(p, 0), Tufts.Value[(turf < -0.9f ? 4 : 0) + (int)(4 * Noise.Hash(column, row, 129))]);
        }
    }

    private float GrownAt(Vector2 p, float step)
    {
        var turf = _coast.TurfAt(p);
        if (turf is > 1 or < -1) return turf > 0 ? 1 : 0;
        var scallops = 0.30f * (Noise.Smooth(p * 4.2f, 122) - 0.5f) + 0.16f * (Noise.Smooth(p * 10, 130) - 0.5f);
        var bays = 1.5f * (Noise.Cloud(p * 0.45f, 120) - 0.5f) + 0.5f * (Noise.Smooth(p * 1.9f, 121) - 0.5f);
        return Noise.Step(-0.02f, 0.02f, turf + (1 - step) * (0.15f + bays + scallops));
    }

    private static Mesh Tuft(int seed, uint leaves, uint tips) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var lean = 0.07f + 0.12f * Noise.Hash(i, seed, 3);
            var foot = new Vector3(cos, sin, 0) * 0.09f * Noise.Hash(i, seed, 1);
            var tip = foot + new Vector3(cos * lean, sin * lean, 0.13f + 0.12f * Noise.Hash(i, seed, 2));
            m.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, 0.07f * t * t * t), t => 0.017f * (1.1f - t),
                Paint.Plaster(i % 3 == 0 ? tips : leaves), 5, 4);
        }
    });
}
