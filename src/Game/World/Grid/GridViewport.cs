using System.Numerics;

namespace Harborside.Game.World;

/// <summary>The part of an island that the player sees.</summary>
/// <param name="Middle">The tile in the centre of the view; invalid if the player isn't looking at a particular tile.</param>
/// <param name="HalfView">Half the size of the view, in local units of the island.</param>
public readonly record struct GridViewport(GridIndex Middle, Vector2 HalfView)
{
    /// <summary>A view that shows the whole island.</summary>
    public GridViewport(GridIndex middle)
        : this(middle, new Vector2(float.PositiveInfinity))
    {
    }

    public bool Contains(GridPoint point)
    {
        var offset = IsometricProjection.GridPointToLocalPosition(point)
            - IsometricProjection.GridPointToLocalPosition(new GridArea(Middle, GridSize.One).Center);
        return MathF.Abs(offset.X) <= HalfView.X && MathF.Abs(offset.Y) <= HalfView.Y;
    }
}
