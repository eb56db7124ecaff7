using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Decides which scenery stands on the land that doesn't belong to the player from the beginning. The result depends only on the map of the
/// island. So woods continue across expansion blocks, and old saves get the same scenery.
/// </summary>
public sealed class SceneryPlan
{
    private const int ShoreReach = 2;

    // Single trees and bushes stand outside of a wood until its depth falls below this value (see WildernessMap.GetDepth).
    private const float Fringe = 0.3f;

    private static readonly Direction[] Sides = [Direction.NE, Direction.SE, Direction.SW, Direction.NW];

    // The tiles in front of a tile from which a tall tree hides it.
    private static readonly GridIndex[] TilesInFront = [new(1, 0), new(0, 1), new(1, 1), new(2, 1), new(1, 2), new(2, 2)];

    private readonly IsometricGrid _grid;
    private readonly WildernessMap _land;
    private readonly Dictionary<GridIndex, SceneryProperties> _places = [];

    public SceneryPlan(IsometricGrid grid, IReadOnlyList<IExpansionBlock> blocks, IGridTilePropertiesList propertiesList)
    {
        _grid = grid;
        _land = new WildernessMap(grid, blocks);
        foreach (var sight in blocks.SelectMany(block => block.IslandSetupExpansion.Sights))
            _places.Add(sight.Index, (SceneryProperties)propertiesList.GetGridTileProperties(sight.BaseKey)!);
        // Trees don't stand right in front of the landmarks.
        var clearTiles = _places.Keys
            .SelectMany(index => new GridArea(index + new GridIndex(1, 1), new GridSize(2, 2)).Indices).ToHashSet();
        var places = _land.Indices
            .Where(index => !clearTiles.Contains(index) && !IsOpenSea(grid, index) && !IsNear(index, 1, grid.IsSpring))
            .Select(index => (Index: index, Depth: _land.GetDepth(index), Kinds: GetKinds(index)))
            .Where(place => place.Kinds.Count > 0)
            .OrderBy(place => PositionNoise.Get(place.Index.U, place.Index.V)).ToList();
        foreach (var (index, depth, kinds) in places)
        {
            if (kinds[0].IsWide && depth > 0 && HasRoomForGrove(index, depth) && !HidesWater(index))
                _places.Add(index, ChooseTrees(index, kinds));
        }
        foreach (var (index, depth, kinds) in places)
        {
            if (_places.ContainsKey(index))
                continue;
            if (kinds[0].IsWide && PositionNoise.Get(index.V, index.U) < 0.3f * GetNearness(depth) && IsCompanion(index) && !HidesWater(index))
                _places.Add(index, ChooseTrees(index, kinds));
            else if (PositionNoise.Get(index.V, index.U) < GetShare(index, depth, kinds) && !GetTilesInFront(index).Any(IsGrove))
                _places.Add(index, ChooseGroup(index, kinds));
        }

        IReadOnlyList<SceneryProperties> GetKinds(GridIndex index)
        {
            var surface = grid.GetSurfaceType(index);
            var kinds = propertiesList.GetSceneryProperties(surface);
            // No trees grow on the rock of the volcanic island.
            return surface == SurfaceType.Rock && grid.IslandId == IslandId.IslandD ? [.. kinds.Where(kind => !kind.IsWide)] : kinds;
        }
    }

    public SceneryProperties? this[GridIndex index] => _places.GetValueOrDefault(index);

    /// <summary>The tiles in front of a tile, from which scenery hides it.</summary>
    public static IEnumerable<GridIndex> GetTilesInFront(GridIndex index) => TilesInFront.Select(step => index + step);

    /// <summary>
    /// The tiles without scenery in front of a sign. The tallest palms would hide it even from a distance of three tiles.
    /// </summary>
    public static IEnumerable<GridIndex> GetTilesToKeepClear(GridIndex index) => GetTilesInFront(index).Union(GetTilesInFront(index + new GridIndex(1, 1)));

    // Scenery in the water only stands close to a shore.
    private static bool IsOpenSea(IsometricGrid grid, GridIndex index) =>
        grid.GetSurfaceType(index) == SurfaceType.Water
        && !IsNear(index, ShoreReach, near => grid.GetSurfaceType(near) is not (SurfaceType.Water or SurfaceType.None));

    // A group of trees also covers half of the tiles next to it. Deep in a wood, groups stand so close that there are no gaps; towards its
    // edge there are some.
    private bool HasRoomForGrove(GridIndex index, float depth) =>
        Sides.Count(side => IsGrove(index.GetNeighbour(side))) <= (depth > 0.1f ? 1 : 0)
        && (depth > 0.12f || !Array.Exists(Sides, side => IsGrove(index.GetNeighbour(side).GetNeighbour(side))));

    // Trees must not hide hot springs, rivers and ponds. Only around an oasis they may, except for some gaps.
    private bool HidesWater(GridIndex index) =>
        (!_land.IsAtOasis(index) || PositionNoise.GetSmooth(index.U / 5f, index.V / 5f) < 0.5f)
        && Array.Exists(TilesInFront, step => _land.IsCalmWater(index - step) || _grid.IsSpring(index - step));

    // Outside of woods, a group of trees stands three tiles away from the next one.
    private bool IsCompanion(GridIndex index) => !IsNear(index, 2, IsGrove) && IsNear(index, 3, IsGrove);

    private bool IsGrove(GridIndex index) => _places.GetValueOrDefault(index) is { IsWide: true };

    // 1 at the edge of a wood, falling to 0 at the distance Fringe on both sides.
    private static float GetNearness(float depth) => Math.Clamp(1 - (MathF.Abs(depth) / Fringe), 0, 1);

    // The probability that small scenery, such as bushes or rocks, stands on a tile.
    private float GetShare(GridIndex index, float depth, IReadOnlyList<SceneryProperties> kinds)
    {
        var cluster = Math.Clamp((PositionNoise.GetSmooth((index.U + 32) / 3.5f, index.V / 3.5f) - 0.66f) * 5, 0, 1);
        if (_grid.GetSurfaceType(index) == SurfaceType.Water)
            return (_land.IsCalmWater(index) ? 0.4f : 0.2f) * cluster;
        if (!kinds[0].IsWide)
            return 0.55f * Math.Clamp((depth / Fringe) + 0.5f, 0, 1);
        cluster *= 0.3f * Math.Min(1, _land.GetSceneryCount(index) / 6);
        return _grid.GetSurfaceType(index) switch
        {
            // Wrecks on beaches and mud pots are rare, and independent of woods.
            SurfaceType.Beach or SurfaceType.Mud => cluster / 2,
            // On snow, small scenery only stands near woods.
            SurfaceType.Snow => 0.15f * GetNearness(depth),
            _ => Math.Max(cluster, 0.3f * GetNearness(depth)),
        };
    }

    // Near rock, the second kind of trees grows. What counts as near varies between 0 and 5 tiles.
    private SceneryProperties ChooseTrees(GridIndex index, IReadOnlyList<SceneryProperties> kinds)
    {
        var reach = (int)(6 * PositionNoise.GetSmooth(index.U / 4f, (index.V + 32) / 4f));
        return kinds is [_, { IsWide: true } others, ..] && IsNear(index, reach, near => _grid.GetSurfaceType(near) == SurfaceType.Rock)
            ? others
            : kinds[0];
    }

    // Uses smooth noise, so that many of one kind stand together; the first kind is the most frequent. In calm water, the last kind grows:
    // reeds and lilies.
    private SceneryProperties ChooseGroup(GridIndex index, IReadOnlyList<SceneryProperties> kinds)
    {
        kinds = [.. kinds.Where(kind => !kind.IsWide)];
        if (_grid.GetSurfaceType(index) == SurfaceType.Water)
            return kinds[_land.IsCalmWater(index) ? ^1 : 0];
        return kinds[(int)(kinds.Count * Math.Clamp((1.6f * PositionNoise.GetSmooth(index.V / 4f, index.U / 4f)) - 0.5f, 0, 0.99f))];
    }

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
}
