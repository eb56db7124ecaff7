using System.Numerics;

namespace Harborside.Studio;

/// <summary>Paints long snowdrifts: bright in front of the crest, with blue shade behind it that fades out.</summary>
public sealed class Drifts
{
    // In tiles: length of the shade and of the bright area, for a drift of size 1.
    private const float Shade = 1.7f, Shine = 1.1f;

    private static readonly Vector3 Lee = new(0.27f, 0.43f, 0.83f), Windward = new(0.88f, 0.93f, 0.99f);

    private readonly List<(float Size, Field Beside, Field Along)> _drifts = [];

    public Drifts(IslandMap map)
    {
        foreach (var crest in map.Crests)
        {
            var (beside, along) = crest.Survey(map, bend: 6);
            _drifts.Add((crest.Size, beside, along));
        }
    }

    public Vector3 Over(Vector3 snow, Vector2 p)
    {
        foreach (var (size, besideField, alongField) in _drifts)
        {
            var beside = besideField.At(p);
            if (beside < -Shine * size || beside > Shade * size) continue;
            // Both ends get lower until they reach the ground.
            var height = MathF.Sin(MathF.PI * Math.Clamp(alongField.At(p), 0, 1));
            var reach = size * (0.25f + 0.75f * height) * (0.85f + 0.3f * Noise.Smooth(p * 0.8f, 121));
            var strength = Noise.Step(0, 0.55f, height);
            var near = MathF.Max(0, 1 - MathF.Abs(beside) / (reach * (beside > 0 ? Shade : Shine)));
            // The crest is brighter, and so is the slope up to it, depending on its height.
            if (beside > 0) snow *= Vector3.Lerp(Vector3.One, Lee, strength * MathF.Pow(near, 1.2f) * Noise.Step(0, 0.02f, beside));
            else snow = Vector3.Lerp(snow * Vector3.Lerp(Vector3.One, Windward, strength * 4 * near * (1 - near)), Vector3.One,
                strength * Noise.Step(-0.22f, -0.02f, beside));
        }
        return snow;
    }
}
