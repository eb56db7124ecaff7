using System.Numerics;

namespace Harborside.Game.World;

/// <summary>What the player sees of an island.</summary>
/// <param name="Middle">Invalid when he looks at nothing in particular.</param>
/// <param name="HalfView">From there to the edges, in units of the island's picture.</param>
public readonly record struct GridSight(GridIndex Middle, Vector2 HalfView)
{
    /// <summary>From far enough away to see all of it.</summary>
    public GridSight(GridIndex middle)
        : this(middle, new Vector2(float.PositiveInfinity))
    {
    }

    public bool Contains(GridPoint point)
    {
        var way = IsometricProjection.GridPointToLocalPosition(point)
            - IsometricProjection.GridPointToLocalPosition(new GridArea(Middle, GridSize.One).Center);
        return MathF.Abs(way.X) <= HalfView.X && MathF.Abs(way.Y) <= HalfView.Y;
    }
}
