using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// What grows where on land that nobody has bought yet. It follows from the island alone, so woods go on from block to block, and towns
/// that were saved earlier get them, too.
/// </summary>
public static class SceneryPlan
{
    // Woods, and what stands at their edges.
    private const float WoodShare = 0.66f;

    private const float WoodSize = 5.5f;

    private const int ShoreReach = 2;

    private static readonly Direction[] Sides = [Direction.NE, Direction.SE, Direction.SW, Direction.NW];

    public static Dictionary<GridIndex, SceneryProperties> Make(
        IsometricGrid grid, IExpansionBlock block, IGridTilePropertiesList propertiesList)
    {
        var plan = new Dictionary<GridIndex, SceneryProperties>();
        var places = block.AvailableIndices.Where(index => !IsOpenSea(grid, index) && !IsNearSpring(grid, index)).ToList();
        var (all, seen) = (places.Sum(index => GetRoom(grid, index)), 0f);
        foreach (var surface in places.GroupBy(grid.GetSurfaceType))
        {
            seen += surface.Sum(index => GetRoom(grid, index));
            var total = (int)MathF.Round(block.IslandSetupExpansion.SceneryItemCount * seen / all);
            if (propertiesList.GetSceneryProperties(surface.Key) is { Count: > 0 } kinds)
                Plant(plan, [.. surface.OrderByDescending(GetDensity)], kinds, Math.Min(total - plan.Count, surface.Count()), IsAtSea);
        }
        return plan;

        // Ice drifts everywhere, but lilies need calm water.
        bool IsAtSea(GridIndex index) =>
            grid.IslandId != IslandId.IslandE && grid.GetSurfaceType(index) == SurfaceType.Water && !IsBetweenShores(grid, index);
    }

    /// <summary>From 0 to 1: groups of trees stand in the sun, others in shade.</summary>
    public static float GetLight(GridIndex index) => Math.Clamp((1.8f * GetNoise((index.U + 64) / 7f, index.V / 7f)) - 0.4f, 0, 1);

    /// <summary>Water without a shore near by, where nothing grows.</summary>
    public static bool IsOpenSea(IsometricGrid grid, GridIndex index) =>
        grid.GetSurfaceType(index) == SurfaceType.Water
        && !IsNear(index, ShoreReach, near => grid.GetSurfaceType(near) is not (SurfaceType.Water or SurfaceType.None));

    /// <summary>What stands there hides what is lower.</summary>
    public static IEnumerable<GridIndex> GetPlacesBefore(GridIndex index) =>
        [index.GetNeighbour(Direction.SE), index.GetNeighbour(Direction.SW), index + new GridIndex(1, 1)];

    // In water there is less than on land.
    private static float GetRoom(IsometricGrid grid, GridIndex index) => grid.GetSurfaceType(index) == SurfaceType.Water ? 0.3f : 1;

    private static bool IsBetweenShores(IsometricGrid grid, GridIndex index)
    {
        const int Reach = 8;
        return Array.TrueForAll(Sides, HasShore);

        bool HasShore(Direction direction)
        {
            var place = index;
            for (var step = 0; step < Reach; step++)
            {
                place = place.GetNeighbour(direction);
                if (grid.GetSurfaceType(place) is not (SurfaceType.Water or SurfaceType.None))
                    return true;
            }
            return false;
        }
    }

    private static bool IsNearSpring(IsometricGrid grid, GridIndex index) => IsNear(index, 1, grid.IsSpring);

    private static bool IsNear(GridIndex index, int reach, Func<GridIndex, bool> isWanted)
    {
        for (var u = index.U - reach; u <= index.U + reach; u++)
        {
            for (var v = index.V - reach; v <= index.V + reach; v++)
            {
                if (isWanted(new GridIndex(u, v)))
                    return true;
            }
        }
        return false;
    }

    /// <param name="places">The deepest wood comes first.</param>
    private static void Plant(
        Dictionary<GridIndex, SceneryProperties> plan, List<GridIndex> places, IReadOnlyList<SceneryProperties> kinds, int count,
        Func<GridIndex, bool> isAtSea)
    {
        if (kinds is [{ IsWide: true }, _, ..])
        {
            Add((int)MathF.Ceiling(count * WoodShare), index => !IsBesideWood(index), _ => kinds[0]);
            kinds = [.. kinds.Skip(1)];
        }
        Add(count, index => !GetPlacesBefore(index).Any(before => plan.GetValueOrDefault(before) is { IsWide: true }), ChooseGroup);
        Add(count, _ => true, ChooseGroup);

        void Add(int most, Func<GridIndex, bool> isFit, Func<GridIndex, SceneryProperties> choose)
        {
            foreach (var index in places)
            {
                if (most == 0 || count == 0)
                    return;
                if (plan.ContainsKey(index) || !isFit(index))
                    continue;
                plan.Add(index, choose(index));
                most--;
                count--;
            }
        }

        bool IsBesideWood(GridIndex index)
        {
            var neighbours = new List<GridIndex>();
            index.CollectIndicesAroundNonAlloc(neighbours);
            return neighbours.Exists(neighbour => plan.GetValueOrDefault(neighbour) is { IsWide: true });
        }

        // Many of a kind stand together.
        SceneryProperties ChooseGroup(GridIndex index) => isAtSea(index)
            ? kinds[0]
            : kinds[(int)(kinds.Count * Math.Clamp((1.6f * GetNoise(index.V / 4f, index.U / 4f)) - 0.3f, 0, 0.99f))];
    }

    private static float GetDensity(GridIndex index) =>
        GetNoise(index.U / WoodSize, index.V / WoodSize) + (0.35f * GetNoise(index.U / 2f, index.V / 2f));

    /// <summary>From 0 to 1, one bump for each unit.</summary>
    private static float GetNoise(float u, float v)
    {
        var (column, row) = ((int)u, (int)v);
        var (right, down) = (Ease(u - column), Ease(v - row));
        return float.Lerp(float.Lerp(Chance(0, 0), Chance(1, 0), right), float.Lerp(Chance(0, 1), Chance(1, 1), right), down);

        float Chance(int u, int v)
        {
            var hash = (uint)(((column + u) * 374761393) + ((row + v) * 668265263));
            hash = (hash ^ (hash >> 13)) * 1274126177;
            return (hash >> 8) / (float)(1 << 24);
        }

        static float Ease(float t) => t * t * (3 - (2 * t));
    }
}
