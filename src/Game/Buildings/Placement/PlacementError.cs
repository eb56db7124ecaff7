using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Why nothing can be put down somewhere.</summary>
internal static class PlacementError
{
    /// <summary>The key of a text, which may name the ground.</summary>
    /// <param name="needed">On which ground it could stand.</param>
    public static string Find(IBaseIsland island, GridArea area, SurfaceType needed)
    {
        var grid = island.IsometricGrid;
        if (!island.IsAreaUnlocked(area))
            return "placing_on_foreign_land";
        if (FindWrongGround(grid, area, needed) is not SurfaceType.None)
            return "placing_on_wrong_ground";
        return area.Indices.All(grid.IsBuildable) ? "placing_on_others" : "placing_nowhere";
    }

    /// <summary>What lies there that it can't stand on. Cliffs and lava aren't ground at all.</summary>
    public static SurfaceType FindWrongGround(IsometricGrid grid, GridArea area, SurfaceType needed) =>
        area.Indices.Select(grid.GetSurfaceType).FirstOrDefault(surface => surface is not SurfaceType.None && !needed.Contains(surface));
}
