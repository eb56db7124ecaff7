using System.Numerics;

namespace Harborside.Studio;

/// <summary>How much of the sun and of the sky is visible from a position, from 0 to 1.</summary>
public readonly record struct Openness(float Sun, float Sky);

/// <summary>
/// Light of portraits: the sun at the upper left as in the game, a blue sky, warm light from below, and a cool light behind the right
/// shoulder.
/// </summary>
public static class PortraitLight
{
    private static readonly Vector3 ToSun = Vector3.Normalize(new(-0.52f, 0.62f, 0.72f));
    private static readonly Vector3 ToRim = Vector3.Normalize(new(0.85f, 0.40f, -0.42f));
    private static readonly Vector3 Sun = new Vector3(1.00f, 0.90f, 0.76f) * 0.98f;
    private static readonly Vector3 Sky = new Vector3(0.50f, 0.56f, 0.74f) * 0.86f;
    private static readonly Vector3 Floor = new Vector3(0.58f, 0.44f, 0.40f) * 0.80f;
    private static readonly Vector3 Rim = new Vector3(0.80f, 0.92f, 1.00f) * 0.75f;

    /// <summary>Minimum of light in deep folds, so that nothing is black.</summary>
    private const float MinLight = 0.16f;

    public static Openness At(Vector3 place, Vector3 normal, Part[] parts) =>
        new(SunAt(place + normal * 0.012f, Array.FindAll(parts, p => Beside(p, place))),
            Open(place, normal, Array.FindAll(parts, p => p.Far(place) < 1.2f)));

    public static Vector3 On(Vector3 place, Vector3 ray, Part part, Vector3 normal, Openness seen)
    {
        var material = part.Material;
        var colour = material.At(part.Pose.Inside(place));
        var sun = Creep(Vector3.Dot(normal, ToSun), material.Soft) * Redden(seen.Sun, material.Soft);
        var open = Bounced(seen.Sky, colour);
        var ambient = Vector3.Lerp(Floor, Sky, normal.Y * 0.5f + 0.5f) * open;
        var facing = MathF.Max(0, -Vector3.Dot(normal, ray));
        var edge = MathF.Pow(1 - facing, 2.2f);
        var rim = Rim * (MathF.Max(0, Vector3.Dot(normal, ToRim)) * edge * open.X);
        var half = Vector3.Normalize(ToSun - ray);
        var shine = MathF.Pow(MathF.Max(0, Vector3.Dot(normal, half)), 12 + 60 * material.Gloss) * material.Gloss * sun.Y;
        var lit = colour * (Sun * sun + ambient) * (1 - 0.30f * MathF.Pow(1 - facing, 4));
        return Vector3.Lerp(lit, colour, material.Glow) + (rim * 0.55f * (1 - 0.85f * material.Tinted) + colour * rim * (1 + material.Tinted))
            * (1 - material.Glow) + shine * Vector3.Lerp(Vector3.One, colour / MathF.Max(0.05f,
            MathF.Max(colour.X, MathF.Max(colour.Y, colour.Z))), material.Tinted);
    }

    /// <summary>Extends light into the shaded side of soft materials, red the farthest.</summary>
    private static Vector3 Creep(float facing, float soft)
    {
        var reach = new Vector3(0.42f, 0.20f, 0.14f) * soft;
        return Vector3.Max(Vector3.Zero, (new Vector3(facing) + reach) / (Vector3.One + reach));
    }

    private static Vector3 Redden(float sun, float soft) =>
        new(MathF.Pow(sun, 1 - 0.45f * soft), sun, MathF.Pow(sun, 1 + 0.1f * soft));

    /// <summary>Returns whether a part can cover the sun at a position.</summary>
    private static bool Beside(Part part, Vector3 place)
    {
        var offset = part.Centre - place;
        var ahead = MathF.Max(0, Vector3.Dot(offset, ToSun));
        return Vector3.Distance(offset, ToSun * ahead) < part.Shape.Radius + 0.08f + 0.10f * ahead;
    }

    /// <summary>
    /// Returns 1 in the sun and 0 in shadow. The edge of a shadow is softer the farther away the object is that casts it.
    /// </summary>
    private static float SunAt(Vector3 start, Part[] parts)
    {
        var (light, t) = (1f, 0.03f);
        for (var step = 0; step < 26 && t < 3.5f && light > 0.01f; step++)
        {
            var distance = PortraitRenderer.Nearest(start + ToSun * t, parts).Distance;
            light = MathF.Min(light, 0.5f + 0.5f * distance * 7 / t);
            t += Math.Clamp(distance, 0.03f, 0.4f);
        }
        light = Math.Clamp(light, 0, 1);
        return light * light * (3 - 2 * light);
    }

    /// <summary>Returns how much of the sky is visible from a position.</summary>
    private static float Open(Vector3 place, Vector3 normal, Part[] parts)
    {
        var (hidden, weight) = (0f, 1f);
        for (var i = 1; i <= 5; i++)
        {
            var reach = 0.012f + 0.085f * i * (1 + i * 0.25f);
            hidden += MathF.Max(0, reach - PortraitRenderer.Nearest(place + normal * reach, parts).Distance) * weight;
            weight *= 0.62f;
        }
        return Math.Clamp(1 - 1.35f * hidden, MinLight, 1);
    }

    /// <summary>
    /// Returns the visible share of the sky for each colour. Folds reflect light in their own colour, so they become more saturated instead
    /// of grey.
    /// </summary>
    private static Vector3 Bounced(float open, Vector3 colour)
    {
        var a = 2.04f * colour - new Vector3(0.33f);
        var b = -4.80f * colour + new Vector3(0.64f);
        var c = 2.76f * colour + new Vector3(0.69f);
        return Vector3.Max(new(open), ((open * a + b) * open + c) * open);
    }
}
