namespace Harborside.Game.World;

/// <summary>A size in tiles.</summary>
public readonly record struct GridSize(int U, int V)
{
    public static readonly GridSize Zero = new(0, 0);
    public static readonly GridSize One = new(1, 1);

    public bool IsInvalid => U < 0 || V < 0;

    /// <summary>The distance from a corner of an area of this size to its centre.</summary>
    public GridPoint Half => new(U * 0.5f, V * 0.5f);

    /// <summary>The number of tiles in an area of this size.</summary>
    public int Magnitude => U * V;

    public override string ToString() => $"({U}x{V})";
}
