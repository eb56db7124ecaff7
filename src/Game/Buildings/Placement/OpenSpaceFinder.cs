using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Finds the free position for a building that is nearest to where the player is looking. If the player's land has no space, it returns a
/// position on locked land, and otherwise an occupied one, so that the player can continue from there.
/// </summary>
internal static class OpenSpaceFinder
{
    public static GridIndex FindOpenIndex(IBaseIsland island, GridIndex hint, GridSize size, SurfaceType surfaceType)
    {
        var gridSize = island.IsometricGrid.Size;
        if (hint.IsInvalid)
            hint = new GridIndex(gridSize.U / 2, gridSize.V / 2);
        return Search(ignoreLocked: false, ignoreOccupied: false)
            ?? Search(ignoreLocked: true, ignoreOccupied: false)
            ?? Search(ignoreLocked: true, ignoreOccupied: true)
            ?? hint;

        GridIndex? Search(bool ignoreLocked, bool ignoreOccupied) =>
            FindNearest(hint, gridSize, index => CanBuild(island, new GridArea(index, size), surfaceType, ignoreLocked, ignoreOccupied));
    }

    /// <summary>Searches square rings around the hint, and returns the nearest match of the first ring that has one.</summary>
    private static GridIndex? FindNearest(GridIndex hint, GridSize gridSize, Predicate<GridIndex> isMatch)
    {
        if (isMatch(hint))
            return hint;
        GridIndex? nearest = null;
        var shortest = int.MaxValue;
        var lastRing = Math.Max(Math.Max(hint.U, gridSize.U - hint.U), Math.Max(hint.V, gridSize.V - hint.V));
        for (var ring = 1; ring <= lastRing && nearest == null; ring++)
        {
            for (var step = -ring; step <= ring; step++)
            {
                Try(step, -ring);
                Try(step, ring);
            }
            for (var step = -ring + 1; step < ring; step++)
            {
                Try(-ring, step);
                Try(ring, step);
            }
        }
        return nearest;

        void Try(int u, int v)
        {
            var distance = (u * u) + (v * v);
            var index = hint + new GridIndex(u, v);
            if (distance >= shortest || !isMatch(index))
                return;
            nearest = index;
            shortest = distance;
        }
    }

    // Checks last whether the land is unlocked, because that takes longest.
    private static bool CanBuild(IBaseIsland island, GridArea area, SurfaceType surfaceType, bool ignoreLocked, bool ignoreOccupied)
    {
        var grid = island.IsometricGrid;
        if (!grid.IsWithinBounds(area))
            return false;
        foreach (var index in area.Indices)
        {
            if ((!ignoreOccupied && grid.IsOccupied(index)) || !grid.IsSurfaceType(index, surfaceType) || !grid.IsBuildable(index))
                return false;
        }
        return ignoreLocked || island.IsAreaUnlocked(area);
    }
}
