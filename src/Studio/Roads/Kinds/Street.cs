using System.Numerics;

namespace Harborside.Studio;

/// <summary>Two lanes of asphalt between pavements. One-way streets have cobblestones, so that players can tell them from afar.</summary>
public sealed class Street(RoadShape shape, bool isOneWay = false, bool hasZebra = false) : ITerrain
{
    private const float Lane = 0.33f, Kerb = 0.028f, PavementHeight = 0.030f, LaneHeight = 0.006f, Stripe = 0.0305f;
    private static readonly Vector3 Asphalt = Colour.Linear(0x858B9C), Gutter = Colour.Linear(0x6E7488), Mark = Colour.Linear(0xFFFDF4);
    private static readonly Vector3 Cobble = Colour.Linear(0xB09C98), Joint = Colour.Linear(0x857478);
    private static readonly Vector3 KerbStone = Colour.Linear(0xFFFBF2);
    private static readonly Vector3 Slab = Colour.Linear(0xEDE3D2), SlabJoint = Colour.Linear(0xD3C7B4);
    private static readonly Vector3 Leaves = Colour.Linear(0x8ED048);
    private static readonly Vector3[] Flowers = [Colour.Linear(0xFF6F91), Colour.Linear(0xFFD447), Colour.Linear(0xFFFFFF)];

    public (float Low, float High) Heights => (0, 0.07f);

    public float HeightAt(Vector2 p)
    {
        if (shape.ToEdge(p) < 0.012f) return float.NaN;
        if (InBed(p) > Kerb) return 0.045f + 0.025f * Noise.Smooth((p + new Vector2(0.5f)) * 24, 34);
        return shape.Inside(p, Lane) > 0 ? LaneHeight : PavementHeight;
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        var inside = shape.Inside(p, Lane);
        if (InBed(p) is > 0 and var bed) return bed < Kerb ? KerbStone : Planted(p);
        if (height < PavementHeight - 0.004f && inside <= 0) return SlabJoint * 0.9f;
        if (inside <= 0) return inside > -Kerb ? KerbStone : Pavement(p);
        if (IsMarked(p, inside)) return Mark * 0.96f;
        var worn = 0.97f + 0.06f * Noise.Cloud(p * 5, 31);
        return (isOneWay ? Cobbles(p) : Vector3.Lerp(Gutter, Asphalt, Noise.Step(0, 0.07f, inside))) * worn;
    }

    /// <summary>Returns how far a position is inside the flower bed of a bend, between lane and pavement.</summary>
    private float InBed(Vector2 p) =>
        shape.IsBend ? MathF.Min(-0.09f - shape.Inside(p, Lane), 0.33f - MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y))) : 0;

    private static Vector3 Planted(Vector2 p)
    {
        var whole = (p + new Vector2(0.5f)) * 22;
        var colour = Flowers[(int)(Noise.Hash((int)whole.X, (int)whole.Y, 35) * Flowers.Length)];
        return Noise.Spots(whole, 36).Nearest < 0.30f ? colour : Leaves;
    }

    private static Vector3 Pavement(Vector2 p)
    {
        const float size = 1 / 6f;
        var cell = new Vector2(MathF.Floor((p.X + 0.5f) / size), MathF.Floor((p.Y + 0.5f) / size));
        var place = (p + new Vector2(0.5f)) / size - cell;
        var isJoint = MathF.Min(place.X, place.Y) < 0.07f;
        return isJoint ? SlabJoint : Slab * (0.97f + 0.05f * Noise.Hash((int)cell.X, (int)cell.Y, 32));
    }

    private static Vector3 Cobbles(Vector2 p)
    {
        var (nearest, next) = Noise.Spots((p + new Vector2(0.5f)) * 13, 33);
        return Vector3.Lerp(Joint, Cobble * (0.90f + 0.22f * nearest), Noise.Step(0.05f, 0.20f, next - nearest));
    }

    private bool IsMarked(Vector2 p, float inside)
    {
        if (inside < 0.035f) return false;
        var (x, y) = (MathF.Abs(p.X), MathF.Abs(p.Y));
        if (shape.IsJunction)   // zebra crossings where the pavements would meet
            return MathF.Max(x, y) is > 0.365f and < 0.475f && shape.GoesOn(Toward(p)) && IsStripe(MathF.Min(x, y));
        if (shape.Sides == Sides.None || isOneWay && !hasZebra) return false;
        var (along, across) = shape.Follow(p);
        if (hasZebra) return MathF.Abs(along) < 0.13f && IsStripe(MathF.Abs(across));
        return MathF.Abs(across) < Stripe / 2 && MathF.Abs(MathF.Abs(along) - 0.25f) < 0.13f && shape.GoesOn(Toward(p));
    }

    private static bool IsStripe(float across) => (across + Stripe) % (Stripe * 4) < Stripe * 2;

    private static Sides Toward(Vector2 p) =>
        MathF.Abs(p.X) > MathF.Abs(p.Y) ? p.X < 0 ? Sides.NW : Sides.SE : p.Y < 0 ? Sides.NE : Sides.SW;
}
