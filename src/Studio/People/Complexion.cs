/*
 * Computes the colour of a head's surface by painting layers over a given skin colour. At is the
 * entry: it handles the sides and the inside of the mouth first, then applies blush, stubble,
 * freckles, wrinkles, lips and lashes in that order, so later layers cover earlier ones. The slits
 * give signed distances, negative inside the opening, and the private methods turn positions into
 * strengths or blended colours.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Returns the colour at each position of a face: blush, lips, lashes, freckles, stubble, wrinkles.</summary>
public sealed class Complexion(Face face, Slit mouth, Slit leftEye, Slit rightEye, Vector3 nose)
{
    public Vector3 At(Vector3 p, Vector3 skin)
    {
        // Behind the face only the ears change: they redden towards |x| = 0.98, by half at most.
        if (p.Z < 0.1f) return Vector3.Lerp(skin, skin * new Vector3(1.02f, 0.78f, 0.74f), 0.5f * Noise.Step(0.84f, 0.98f, MathF.Abs(p.X)));
        var lips = mouth.At(p.X, p.Y);
        // The inside of the mouth darkens with depth: z = 0.5 gives 0.6 of the colour, and from
        // about 0.37 backwards it stays at 0.2.
        if (lips < 0 && p.Z < 0.64f) return Colour.Linear(0x6A1E26) * Math.Clamp((p.Z - 0.30f) * 3, 0.2f, 1);
        var red = skin * new Vector3(1.04f, 0.66f, 0.62f);
        var cheek = new Vector2((MathF.Abs(p.X) - 0.50f) / 0.24f, (p.Y + 0.30f) / 0.18f).Length();
        var colour = Vector3.Lerp(skin, red, 0.62f * face.Blush * (1 - Noise.Step(0, 1.1f, cheek)));
        colour = Vector3.Lerp(colour, red,
            0.35f * face.Blush * (1 - Noise.Step(0, 0.22f, Vector3.Distance(p, nose + new Vector3(0, 0, 0.06f)))));
        if (face.Stubble > 0) colour = Vector3.Lerp(colour, colour * Colour.Linear(0x9A8C92), face.Stubble * Beardline(p));
        if (face.Freckles > 0) colour *= 1 - 0.30f * face.Freckles * Freckled(p);
        if (face.Age > 0) colour = Vector3.Lerp(colour, red * 0.80f, 0.75f * face.Age * Wrinkles(p));
        if (lips is > 0 and < 0.2f) colour = Painted(colour, p, lips);
        var eye = p.X < 0 ? leftEye : rightEye;
        return Lashes(colour, eye, p);
    }

    private Vector3 Painted(Vector3 colour, Vector3 p, float edge)
    {
        var thick = mouth.Above(p.X, p.Y) > 0 ? 0.055f : 0.075f;
        // Keeps the lips full in the middle and closes them at the corners: 0.875 halfway, 0 at
        // the full width.
        var taper = 1 - MathF.Pow(Math.Clamp(MathF.Abs(p.X - mouth.X) / mouth.Width, 0, 1), 3);
        var lips = 1 - Noise.Step(thick * taper * 0.8f, thick * taper + 0.012f, edge);
        colour = Vector3.Lerp(colour, Colour.Linear(face.Lips), face.LipColour * lips);
        return Vector3.Lerp(colour, colour * new Vector3(0.42f, 0.20f, 0.20f), 0.8f * (1 - Noise.Step(0.002f, 0.016f, edge)));
    }

    /// <summary>Darkens the upper edge of the eye, more towards the outside, and the lower edge only slightly.</summary>
    private Vector3 Lashes(Vector3 colour, Slit eye, Vector3 p)
    {
        var edge = eye.At(p.X, p.Y);
        // Nothing is lost beyond 0.12, since the crease ends at 0.093.
        if (edge is > 0.12f or < -0.05f) return colour;
        // The sign of eye.X makes outward positive away from the nose for both eyes.
        var outward = Math.Clamp((p.X - eye.X) * MathF.Sign(eye.X) / eye.Width, -1, 1);
        var above = eye.Above(p.X, p.Y) > 0;
        var shut = eye.Top - eye.Bottom < 0.01f;
        // With Lashes 1 the upper line grows from 0.017 at the inner corner to 0.041 at the outer
        // one. A shut eye gets it on both sides of the slit.
        var thick = above || shut ? 0.017f + 0.020f * face.Lashes * (0.6f + 0.6f * outward) : 0.006f;
        var lash = 1 - Noise.Step(thick, thick + 0.010f, edge);
        var crease = above && !shut ? 0.35f * Bump(edge, 0.075f, 0.018f) * (1 - outward * outward * 0.6f) : 0;
        colour = Vector3.Lerp(colour, colour * new Vector3(0.62f, 0.36f, 0.34f), crease);
        return Vector3.Lerp(colour, Colour.Linear(0x2A1A1C), lash * (above || shut ? 0.95f : 0.45f));
    }

    /// <summary>Freckles on the nose and the upper cheeks.</summary>
    private static float Freckled(Vector3 p)
    {
        var away = new Vector2((MathF.Abs(p.X) - 0.36f) / 0.34f, (p.Y + 0.24f) / 0.15f).Length();
        // The area is mirrored but the spots are not, so the cheeks differ.
        return (1 - Noise.Step(0.10f, 0.22f, Noise.Spots(new Vector2(p.X, p.Y) * 15, 4).Nearest)) * (1 - Noise.Step(0.5f, 1.5f, away));
    }

    private static float Beardline(Vector3 p)
    {
        // The line runs from -0.52 below the mouth up to -0.30 at |x| = 0.7.
        var line = -0.30f - 0.22f * (1 - MathF.Abs(p.X) / 0.7f);
        return Noise.Step(0, 0.16f, line - p.Y) + 0.6f * Bump(p.Y, -0.40f, 0.07f) * Bump(p.X, 0, 0.3f);
    }

    private static float Wrinkles(Vector3 p)
    {
        float x = MathF.Abs(p.X), fold = x - 0.20f - 0.42f * (-0.24f - p.Y);
        var beside = p.Y is < -0.24f and > -0.58f ? Bump(fold, 0, 0.035f) : 0;
        var forehead = x < 0.34f ? 0.7f * MathF.Max(Bump(p.Y - 0.04f * MathF.Cos(x * 5), 0.60f, 0.022f),
            Bump(p.Y - 0.04f * MathF.Cos(x * 5), 0.70f, 0.020f)) : 0;
        var crow = x is > 0.60f and < 0.72f ? 0.7f * MathF.Max(Bump(p.Y - (x - 0.60f) * 0.5f, 0.02f, 0.016f),
            Bump(p.Y + (x - 0.60f) * 0.5f, -0.06f, 0.016f)) : 0;
        var bag = x is > 0.2f and < 0.50f ? 0.5f * Bump(p.Y, -0.27f + (x - 0.34f) * (x - 0.34f) * 2.2f, 0.013f) : 0;
        // The strongest fold wins, so crossing ones don't add up.
        return MathF.Max(MathF.Max(beside, forehead), MathF.Max(crow, bag));
    }

    /// <summary>
    /// Falls from 1 at the centre to 0 at a distance of half, which must be above 0.
    /// </summary>
    public static float Bump(float x, float centre, float half) => 1 - Noise.Step(0, half, MathF.Abs(x - centre));
}
