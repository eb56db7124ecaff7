using System.Numerics;

namespace Harborside.Studio;

/// <summary>Light of all rendered pictures: a sun from the upper left, a blue sky, and light reflected by the ground.</summary>
public static class Light
{
    public static readonly Vector3 ToSun = Vector3.Normalize(new(-0.36f, 0.62f, 0.80f));

    private static readonly Vector3 Sun = new Vector3(1.00f, 0.89f, 0.72f) * 1.16f;
    private static readonly Vector3 Zenith = new(0.42f, 0.50f, 0.70f);
    private static readonly Vector3 Horizon = new(0.50f, 0.48f, 0.58f);
    private static readonly Vector3 Lawn = new(0.30f, 0.28f, 0.24f);
    private static readonly Vector3 Fill = new Vector3(0.95f, 0.80f, 0.88f) * 0.16f;
    private static readonly Vector3 ToFill = Vector3.Normalize(new(0.9f, 0.1f, 0.25f));
    private const float SunRadius = 0.045f;
    private const float Bounce = 0.31f;

    public static Vector3 Direct(Vector3 normal) =>
        Sun * MathF.Max(0, Vector3.Dot(normal, ToSun));

    /// <summary>A weak second light from the right, without shadows, so that dark walls keep their colour.</summary>
    public static Vector3 Soft(Vector3 normal) =>
        Fill * MathF.Max(0, Vector3.Dot(normal, ToFill));

    public static Vector3 Ambient(Vector3 direction) =>
        direction.Z > 0 ? Vector3.Lerp(Horizon, Zenith, direction.Z) : Lawn;

    public static Vector3 Reflected(Vector3 surface) => surface * Bounce;

    public static float Highlight(Vector3 normal)
    {
        var half = Vector3.Normalize(ToSun + Iso.ToCamera);
        return MathF.Pow(MathF.Max(0, Vector3.Dot(normal, half)), 60) * 2.2f;
    }

    /// <summary>Returns a direction to a random point of the sun, which gives shadows soft edges.</summary>
    public static Vector3 SunRay(Vector2 random)
    {
        var (side, up) = Axes(ToSun);
        var (radius, angle) = (MathF.Sqrt(random.X) * SunRadius, random.Y * MathF.Tau);
        return Vector3.Normalize(ToSun + side * (MathF.Cos(angle) * radius) + up * (MathF.Sin(angle) * radius));
    }

    /// <summary>Returns a random direction away from the surface, more often close to its normal.</summary>
    public static Vector3 ScatterRay(Vector3 normal, Vector2 random)
    {
        var (side, up) = Axes(normal);
        var (radius, angle) = (MathF.Sqrt(random.X), random.Y * MathF.Tau);
        return side * (MathF.Cos(angle) * radius) + up * (MathF.Sin(angle) * radius) + normal * MathF.Sqrt(1 - random.X);
    }

    /// <summary>Returns evenly distributed pairs of numbers, with a different start for each pixel.</summary>
    public static Vector2 Spread(int x, int y, int index, int seed)
    {
        var a = Noise.Hash(x, y, seed) + index * 0.7548777f;
        var b = Noise.Hash(x, y, seed + 7) + index * 0.5698403f;
        return new(a - MathF.Floor(a), b - MathF.Floor(b));
    }

    private static (Vector3 Side, Vector3 Up) Axes(Vector3 n)
    {
        var side = Vector3.Normalize(Vector3.Cross(n, MathF.Abs(n.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        return (side, Vector3.Cross(n, side));
    }
}
