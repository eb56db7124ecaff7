using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Finds the reason why an object can't be placed somewhere.</summary>
internal static class PlacementError
{
    /// <summary>Returns the key of a text, which may name the surface.</summary>
    /// <param name="needed">The surfaces on which the object can stand.</param>
    public static string Find(IBaseIsland island, GridArea area, SurfaceType needed)
    {
        var grid = island.IsometricGrid;
        if (!island.IsAreaUnlocked(area))
            return "placing_on_foreign_land";
        if (FindWrongGround(grid, area, needed) is not SurfaceType.None)
            return "placing_on_wrong_ground";
        return area.Indices.All(grid.IsBuildable) ? "placing_on_others" : "placing_nowhere";
    }

    /// <summary>Returns a surface of the area on which the object can't stand, or none. Cliffs and lava have no surface type.</summary>
    public static SurfaceType FindWrongGround(IsometricGrid grid, GridArea area, SurfaceType needed) =>
        area.Indices.Select(grid.GetSurfaceType).FirstOrDefault(surface => surface is not SurfaceType.None && !needed.Contains(surface));
}
