namespace Harborside.Game.World;

/// <summary>A place on the grid, in tiles.</summary>
public readonly record struct GridPoint(float U, float V)
{
    public GridPoint(GridIndex index)
        : this(index.U, index.V)
    {
    }

    public static GridPoint operator +(GridPoint left, GridPoint right) => new(left.U + right.U, left.V + right.V);

    public static GridPoint operator -(GridPoint left, GridPoint right) => new(left.U - right.U, left.V - right.V);

    public static GridPoint operator *(GridPoint point, float factor) => new(point.U * factor, point.V * factor);

    /// <summary>A point between two others; t is kept within 0 and 1.</summary>
    public static GridPoint Lerp(GridPoint from, GridPoint to, float t) => from + ((to - from) * Math.Clamp(t, 0, 1));

    public float DistanceTo(GridPoint other) => MathF.Sqrt(((U - other.U) * (U - other.U)) + ((V - other.V) * (V - other.V)));

    public override string ToString() => $"({U}, {V})";
}
