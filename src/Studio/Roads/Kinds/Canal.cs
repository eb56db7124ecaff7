using System.Numerics;

namespace Harborside.Studio;

/// <summary>Still water between quay walls.</summary>
public sealed class Canal(RoadShape shape) : ITerrain
{
    public const float Depth = -0.13f, Half = 0.38f;

    private const float Quay = 0.5f - Half, Top = 0.030f;
    private static readonly Vector3 Stone = Colour.Linear(0xE9DCC6), Joint = Colour.Linear(0xC2B296), Wall = Colour.Linear(0xB9A98E);
    private static readonly Vector3 Shallow = Colour.Linear(0x62DCE2), Deep = Colour.Linear(0x2FB8DC), Foam = Colour.Linear(0xE8FFFF);

    public (float Low, float High) Heights => (Depth, Top);

    public float HeightAt(Vector2 p)
    {
        var inside = shape.Inside(p, Half);
        // Near a neighbouring tile half of the quay counts as open, because the neighbour's quay may bend away there.
        var isBeyond = MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y)) > 0.5f;
        return inside < (isBeyond ? -0.07f : -Quay) || shape.ToEdge(p, 0) < 0 ? float.NaN : inside < 0 ? Top : Depth;
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        var inside = shape.Inside(p, Half);
        var whole = p + new Vector2(0.5f);
        if (inside < 0)
        {
            if (height < Top - 0.005f) return Wall * (height < Depth + 0.03f ? 0.72f : Row(height));
            var (along, across) = shape.Follow(p);
            return MathF.Abs(along * 6 - MathF.Floor(along * 6)) < 0.06f || inside < -Quay + 0.012f ? Joint
                : Stone * (0.95f + 0.08f * Noise.Hash((int)MathF.Floor(along * 6), across > 0 ? 1 : 0, 51));
        }
        var water = Vector3.Lerp(Shallow, Deep, Noise.Step(0.02f, 0.22f, inside));
        var (nearest, next) = Noise.Spots(whole * 4, 52);
        var glint = 1 - Noise.Step(0.03f, 0.10f, next - nearest);
        var foam = 1 - Noise.Step(0.008f, 0.022f, inside);
        return Vector3.Lerp(water, Foam, MathF.Max(glint * 0.34f, foam * 0.6f));
    }

    private static float Row(float height) => (height + 1) % 0.05f < 0.007f ? 0.80f : 1;
}
