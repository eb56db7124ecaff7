using System.Numerics;

namespace Harborside.Studio;

/// <summary>A bridge for a footpath over a canal, with water visible on both sides.</summary>
public sealed class PlankBridge(RoadShape shape, TrailKind kind) : ITerrain
{
    private const float Half = 0.29f, Rail = 0.045f, Deck = 0.045f, Board = 0.085f, Post = 0.19f;
    private static readonly Vector3 Wood = Colour.Linear(0xD09A5E), Dark = Colour.Linear(0x9C6636), Snow = Colour.Linear(0xF7FBFF);

    public (float Low, float High) Heights => (0, Post);

    public float HeightAt(Vector2 p)
    {
        var inside = shape.Inside(p, Half);
        if (inside < 0) return float.NaN;
        return inside > Rail ? IsGap(p) ? Deck - 0.012f : Deck : IsPost(p) ? Post : Board;
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        var isTop = height > HeightAt(p) - 0.004f;
        if (shape.Inside(p, Half) <= Rail) return kind == TrailKind.Snow && isTop ? Snow : IsPost(p) && height > Board ? Wood * 1.1f : Dark;
        if (IsGap(p)) return Dark * 0.7f;
        var plank = Wood * (0.88f + 0.24f * Noise.Hash((int)MathF.Floor(Planks(p)), 61));
        return kind == TrailKind.Snow ? Vector3.Lerp(plank, Snow, Noise.Step(0.40f, 0.62f, Noise.Cloud((p + new Vector2(0.5f)) * 5, 62)))
            : kind == TrailKind.Mud ? plank * 0.78f : plank;
    }

    private float Planks(Vector2 p) => (shape.Follow(p).Along + 0.5f) * 9;

    private bool IsGap(Vector2 p) => Planks(p) - MathF.Floor(Planks(p)) < 0.12f;

    private bool IsPost(Vector2 p) => MathF.Abs(MathF.Abs(shape.Follow(p).Along) - 0.25f) < 0.03f;
}
