namespace Harborside.Game.World;

/// <summary>A position on the grid, in tiles and fractions of tiles.</summary>
public readonly record struct GridPoint(float U, float V)
{
    public GridPoint(GridIndex index)
        : this(index.U, index.V)
    {
    }

    public static GridPoint operator +(GridPoint left, GridPoint right) => new(left.U + right.U, left.V + right.V);

    public float DistanceTo(GridPoint other) => MathF.Sqrt(((U - other.U) * (U - other.U)) + ((V - other.V) * (V - other.V)));

    public override string ToString() => $"({U}, {V})";
}
