using System.Numerics;

namespace Harborside.Studio;

/// <summary>Splits level rock into slabs on several levels.</summary>
public static class Slabs
{
    private const float Share = 1.15f, Bend = 0.26f;
    private const int Seed = 22;

    /// <summary>Returns the colour of the slabs: warm and cool greys.</summary>
    public static Vector3 ColourOf(Vector2 p)
    {
        var slab = Find(p);
        var (tone, lean) = (Noise.Hash(slab.X, slab.Y, 28), Noise.Hash(slab.X, slab.Y, 29) - 0.5f);
        var colour = Vector3.Lerp(Colour.Linear(0x949FB4), Colour.Linear(0xC0C7D4), Noise.Cloud(p * 0.35f, 24));
        var warmth = Noise.Step(0.50f, 0.78f, Noise.Cloud(p * 0.22f, 35) + 0.34f * tone - 0.09f);
        colour = Vector3.Lerp(colour, Colour.Linear(0xC9BCA6), 0.7f * warmth);
        colour *= 0.86f + 0.26f * tone + 0.35f * lean * (slab.Away.X - slab.Away.Y);
        // The left edges are in the sun.
        colour *= 1 + 0.16f * Noise.Step(0.13f, 0.05f, slab.Edge) * Math.Clamp(3 * (slab.Away.Y - slab.Away.X), -0.6f, 1);
        colour *= (0.5f + 0.5f * Surfaces.Rolling(p, 3, 32)) * (0.92f + 0.16f * Noise.Cloud(p * 8, 24));
        // Some joints are closed.
        var joint = (1 - Noise.Step(0.012f, 0.045f, slab.Edge)) * Noise.Step(0.36f, 0.52f, Noise.Cloud(p * 0.9f, 31));
        return colour * (1 - 0.32f * joint);
    }

    /// <summary>Returns the middle and the level of the slab at a position, and whether the position isn't near its edge.</summary>
    public static (Vector2 Middle, float Step, bool IsInner) At(Vector2 p)
    {
        var (x, y, _, edge) = Find(p);
        var middle = new Vector2(x + Noise.Hash(x, y, 22), y + Noise.Hash(x, y, 23)) / Share - new Vector2(Bend / 2);
        return (middle, MathF.Floor(8 * Noise.Smooth(middle * 0.35f, 37) + 1.2f * Noise.Hash(x, y, 36)), edge > 0.32f);
    }

    /// <summary>
    /// Returns how close a position is to the crack between two slabs, with 1 in its middle. There is no crack between slabs that nearly
    /// coincide.
    /// </summary>
    public static float Crack(Vector2 p, float width, float softness)
    {
        var slab = Find(p);
        var crack = 1 - Noise.Step(width, width + softness, slab.Edge);
        return crack > 0 ? crack * Noise.Step(0.15f, 0.30f, Noise.Cell(Bent(p) - slab.Away, Seed).Edge) : 0;
    }

    private static (int X, int Y, Vector2 Away, float Edge) Find(Vector2 p) => Noise.Cell(Bent(p), Seed);

    private static Vector2 Bent(Vector2 p) => (p + new Vector2(Noise.Smooth(p * 2.6f, 25), Noise.Smooth(p * 2.6f, 26)) * Bend) * Share;
}
