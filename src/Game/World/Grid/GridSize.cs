namespace Harborside.Game.World;

/// <summary>A size in tiles.</summary>
public readonly record struct GridSize(int U, int V)
{
    public static readonly GridSize One = new(1, 1);

    /// <summary>The number of tiles in an area of this size.</summary>
    public int Magnitude => U * V;

    public override string ToString() => $"({U}x{V})";
}
