using System.Numerics;

namespace Harborside.Studio;

/// <summary>A round pyramid with uneven sides and a bowl in its top.</summary>
public sealed record Volcano(Vector2 Place, float Reach, float Height, int Seed) : Summit(Place, Reach, Height)
{
    // The higher, the sharper the edges where two sides meet.
    private const float Sharpness = 7;

    // Two of them look to the player: a sunny one and a dark one, as on houses.
    private static readonly float[] Sides = [0, 90, 150, 195, 240, 300];

    public Vector2 Bowl => Place + new Vector2(0.09f * Height);

    public override float HeightAt(Vector2 p)
    {
        // Broad ribs, and valleys between them.
        var rib = 2 * Noise.Smooth(p * 0.55f, 34) - 1;
        p = Bent(p, 0.7f, 1.3f);
        var offset = p - Place;
        var away = 0f;
        for (var side = 0; side < Sides.Length; side++)
        {
            var (sin, cos) = MathF.SinCos((Sides[side] + 24 * (Noise.Hash(side, Seed, 41) - 0.5f)) * MathF.PI / 180);
            var share = (offset.X * cos + offset.Y * sin) / (1.12f * Reach * (0.80f + 0.25f * Noise.Hash(side, Seed, 42)));
            away += MathF.Pow(MathF.Max(0, share), Sharpness);
        }
        away = float.Lerp(MathF.Pow(away, 1 / Sharpness), offset.Length() / (1.12f * Reach), 0.5f);
        away = MathF.Sqrt(away * away + 0.004f);
        if (away >= 1) return 0;
        var height = MathF.Min(Height * MathF.Pow(1 - away, 1.5f), Height * 0.66f + 3.6f * Vector2.DistanceSquared(p, Bowl) / Height);
        return height * (1 - 0.16f * MathF.Sqrt(rib * rib + 0.03f));
    }
}
