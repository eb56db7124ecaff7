using System.Numerics;

namespace Harborside.Game.World;

/// <summary>The way from a pier to the sea.</summary>
internal static class Fairway
{
    private const float Step = 25;

    /// <summary>Returns how far a ship can sail before it reaches land or a building in the water.</summary>
    /// <param name="pier">The tiles of the pier, which are no obstacle.</param>
    /// <param name="start">The position of the ship at the pier, in the world.</param>
    /// <param name="bow">The distance from the middle of the ship to its bow.</param>
    public static float FindLength(IsometricGridView view, GridArea pier, Vector2 start, Vector2 heading, float bow, float longest)
    {
        var grid = view.IsometricGrid;
        for (var way = 0f; way < longest; way += Step)
        {
            var index = view.WorldPositionToGridIndex(start + (heading * (way + bow)));
            if (grid.IsWithinBounds(index) && !pier.IsWithinBounds(index)
                && (grid.GetSurfaceType(index) is not (SurfaceType.Water or SurfaceType.None) || grid.IsOccupied(index)))
                return way;
        }
        return longest;
    }
}
