namespace Harborside.Game.World;

/// <summary>An extent in tiles.</summary>
public readonly record struct GridSize(int U, int V)
{
    public static readonly GridSize One = new(1, 1);

    /// <summary>How many tiles it covers.</summary>
    public int Magnitude => U * V;

    public override string ToString() => $"({U}x{V})";
}
