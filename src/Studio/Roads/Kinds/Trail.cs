using System.Numerics;

namespace Harborside.Studio;

public enum TrailKind { Stone, Mud, Snow }

/// <summary>Footpaths: flagstones, a muddy track with puddles, or a track in the snow.</summary>
public sealed class Trail(RoadShape shape, TrailKind kind) : ITerrain
{
    private const float Half = 0.25f, Bank = 0.05f;
    private static readonly Vector3 Stone = Colour.Linear(0xEBDDC0), Sand = Colour.Linear(0xC9AE7E);
    private static readonly Vector3 Mud = Colour.Linear(0xA87448), Wet = Colour.Linear(0x84552F);
    private static readonly Vector3 Trodden = Colour.Linear(0xC3DCF2), Snow = Colour.Linear(0xF7FBFF);

    public (float Low, float High) Heights => kind switch
    {
        TrailKind.Stone => (0, 0.016f),
        TrailKind.Mud => (0, 0.014f),
        _ => (-0.01f, 0.045f),
    };

    public float HeightAt(Vector2 p)
    {
        var inside = Inside(p);
        if (inside < 0) return float.NaN;
        return kind switch
        {
            TrailKind.Stone => Gap(p) > 0.10f && inside > 0.012f ? 0.016f : 0.006f,
            TrailKind.Mud => 0.014f * (1 - Noise.Step(0.02f, 0.07f, inside)) + 0.008f * (1 - Rut(p)),
            _ => 0.045f * MathF.Sin(MathF.PI * Math.Clamp(inside / (Bank * 2), 0, 1)) - (IsFootprint(p) ? 0.01f : 0),
        };
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        var (inside, tone) = (Inside(p), 0.95f + 0.10f * Noise.Cloud(Whole(p) * 5, 43));
        return tone * kind switch
        {
            TrailKind.Stone => Gap(p) > 0.10f && inside > 0.012f ? Stone * (0.90f + 0.18f * Noise.Spots(Whole(p) * 5, 41).Nearest) : Sand,
            TrailKind.Mud => Vector3.Lerp(Mud, Wet, Rut(p)),
            _ => Vector3.Lerp(Snow, Trodden, Noise.Step(Bank, Bank * 2, inside)),
        };
    }

    /// <summary>
    /// Returns how far a position is inside the path. Its edge is uneven, but at the end of the tile it fits that of the neighbour.
    /// </summary>
    private float Inside(Vector2 p)
    {
        var ends = MathF.Min(1, (0.5f - MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y))) * 8);
        var (half, uneven) = kind == TrailKind.Snow ? (Half + Bank, 0.05f) : (Half, 0.07f);
        return shape.Inside(p, half) + (Noise.Smooth(Whole(p) * 7, 45) - 0.5f) * uneven * MathF.Max(0, ends);
    }

    private static float Gap(Vector2 p)
    {
        var (nearest, next) = Noise.Spots(Whole(p) * 5, 41);
        return next - nearest;
    }

    /// <summary>Returns the depth of the wheel ruts.</summary>
    private float Rut(Vector2 p)
    {
        var across = MathF.Abs(shape.Follow(p).Across) + 0.03f * (Noise.Smooth(Whole(p) * 9, 42) - 0.5f);
        return shape.IsJunction ? 0 : 1 - Noise.Step(0.015f, 0.045f, MathF.Abs(across - 0.11f));
    }

    private bool IsFootprint(Vector2 p)
    {
        var (along, across) = shape.Follow(p);
        var step = (along + 0.5f) * 6;
        var side = (int)MathF.Floor(step) % 2 == 0 ? 0.07f : -0.07f;
        return new Vector2((step - MathF.Floor(step) - 0.5f) / 0.36f, (across - side) / 0.032f).LengthSquared() < 1;
    }

    private static Vector2 Whole(Vector2 p) => p + new Vector2(0.5f);
}
