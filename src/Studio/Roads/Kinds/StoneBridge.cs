using System.Numerics;

namespace Harborside.Studio;

/// <summary>A bridge for a street over a canal: an arch, and parapets on the sides where the street doesn't continue.</summary>
public sealed class StoneBridge(RoadShape shape, ITerrain street) : ITerrain
{
    public const float Thick = 0.045f, Parapet = 0.10f;

    private const float Post = 0.145f, Ground = 0.030f;
    private static readonly Vector3 Stone = Colour.Linear(0xF1E4CC), Joint = Colour.Linear(0xC9B898), Arch = Colour.Linear(0x1F5C70);

    public (float Low, float High) Heights => (Canal.Depth, Post);

    public float HeightAt(Vector2 p)
    {
        var edge = shape.ToEdge(p, 0.01f);
        if (edge < 0) return MathF.Abs(Along(p)) < Canal.Half ? Canal.Depth : float.NaN;
        if (edge >= Thick || IsBeyondEnd(p)) return street.HeightAt(p);
        return IsPost(p) ? Post : Parapet;
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        if (shape.ToEdge(p, 0.01f) >= Thick || IsBeyondEnd(p)) return street.ColourAt(p, height);
        var along = Along(p);
        if (height > Ground) return IsPost(p) && height > Parapet ? Stone * 1.06f : Stone;
        var crown = -0.015f - 0.09f * MathF.Pow(MathF.Abs(along) / 0.30f, 3);
        if (MathF.Abs(along) < 0.30f && height < crown) return Arch;
        return MathF.Abs(height - Ground) < 0.012f || height < crown + 0.022f && MathF.Abs(along) < 0.33f ? Stone : Joint;
    }

    /// <summary>Whether the position is on the next tile, which may have no parapet. So the picture also shows where the parapet ends.</summary>
    private static bool IsBeyondEnd(Vector2 p) => MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y)) > 0.5f;

    private static bool IsPost(Vector2 p) => MathF.Abs(MathF.Abs(Along(p)) - 0.46f) < 0.045f;

    /// <summary>Returns the position along the nearest edge.</summary>
    private static float Along(Vector2 p) => MathF.Abs(p.X) > MathF.Abs(p.Y) ? p.Y : p.X;
}
