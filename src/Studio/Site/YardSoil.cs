using System.Numerics;

namespace Harborside.Studio;

/// <summary>Building material that lies on a site.</summary>
public enum Heap { None, Sand, Bricks, Planks }

/// <summary>The dug-up ground of a building site, or the deck of one on water, with a barrier at the edges of the site.</summary>
public sealed class YardSoil(RoadShape shape, Heap heap, bool isAfloat) : ITerrain
{
    private const float Level = 0.02f, Deck = 0.05f, Barrier = 0.14f, Brick = 0.034f;
    private static readonly Vector3 Dry = Colour.Linear(0xC08A58), Damp = Colour.Linear(0x9C683F), Pebble = Colour.Linear(0xD9C4A0);
    private static readonly Vector3 Orange = Colour.Linear(0xFF7A2C), White = Colour.Linear(0xFFFFFF);
    private static readonly Vector3 Sand = Colour.Linear(0xF6D58C), Clay = Colour.Linear(0xE07C52), Wood = Colour.Linear(0xDCA262);

    public (float Low, float High) Heights => (0, 0.24f);

    public float HeightAt(Vector2 p)
    {
        var edge = shape.ToEdge(p, 0.05f);
        if (edge < 0.015f) return float.NaN;
        if (edge < 0.045f) return IsFoot(p) ? Barrier - 0.03f : Barrier;
        var ground = isAfloat ? IsJoint(p.X, 0.1f) ? 0 : Deck : Level + 0.012f * Noise.Cloud(Whole(p) * 5, 71);
        return MathF.Max(ground, HeapAt(p));
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        if (shape.ToEdge(p, 0.05f) < 0.045f) return IsFoot(p) || height < 0.05f ? Damp : Stripe(p) ? Orange : White;
        if (HeapAt(p) > (isAfloat ? Deck : Level)) return HeapColour(p, height);
        if (isAfloat) return Wood * (IsJoint(p.X, 0.1f) ? 0.45f : 0.72f + 0.20f * Noise.Hash((int)MathF.Floor(p.X / 0.1f), 78));
        var soil = Vector3.Lerp(Damp, Dry, Noise.Step(0.25f, 0.70f, Noise.Cloud(Whole(p) * 3, 72)));
        return Noise.Spots(Whole(p) * 5, 73).Nearest < 0.09f ? Pebble : soil * (0.94f + 0.12f * Noise.Smooth(Whole(p) * 40, 74));
    }

    private float HeapAt(Vector2 p) => heap switch
    {
        Heap.Sand => 0.22f * (1 - p.Length() / 0.30f) + 0.02f * Noise.Smooth(Whole(p) * 14, 75),
        Heap.Bricks when MathF.Abs(p.X) < 0.17f && MathF.Abs(p.Y) < 0.14f => p.X > 0.03f ? Brick * 3 : Brick * 5,
        Heap.Planks when MathF.Abs(p.X) < 0.30f && MathF.Abs(p.Y) < 0.13f => IsJoint(p.Y, 0.065f) ? 0.06f : 0.075f,
        _ => 0,
    };

    private Vector3 HeapColour(Vector2 p, float height) => heap switch
    {
        Heap.Sand => Sand * (0.94f + 0.10f * Noise.Smooth(Whole(p) * 50, 76)),
        Heap.Bricks => Clay * (IsJoint(height, Brick) || IsJoint(p.X, 0.085f) || IsJoint(p.Y, 0.07f) ? 0.72f : 1.05f),
        _ => Wood * (0.86f + 0.22f * Noise.Hash((int)MathF.Floor(p.Y / 0.065f), 77)),
    };

    private static bool IsJoint(float place, float step) => place / step - MathF.Floor(place / step) < 0.12f;

    private static bool IsFoot(Vector2 p) => MathF.Abs((Along(p) * 2 + 9) % 1 - 0.5f) > 0.44f;

    private static bool Stripe(Vector2 p) => (Along(p) * 8 + 16) % 2 < 1;

    /// <summary>Returns the position along the nearest edge.</summary>
    private static float Along(Vector2 p) => MathF.Abs(p.X) > MathF.Abs(p.Y) ? p.Y : p.X;

    private static Vector2 Whole(Vector2 p) => p + new Vector2(0.5f);
}
