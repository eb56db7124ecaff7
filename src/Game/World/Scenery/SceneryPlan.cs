using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// What grows where on land that nobody has bought yet. It follows from the island alone: woods go on from block to block, whoever owns them,
/// and towns that were saved earlier get them, too.
/// </summary>
public sealed class SceneryPlan
{
    private const int ShoreReach = 2;

    // How deep outside a wood its last bushes and loners stand.
    private const float Fringe = 0.3f;

    private static readonly Direction[] Sides = [Direction.NE, Direction.SE, Direction.SW, Direction.NW];

    // Old trees reach up over two tiles behind theirs.
    private static readonly GridIndex[] Before = [new(1, 0), new(0, 1), new(1, 1), new(2, 1), new(1, 2), new(2, 2)];

    private readonly IsometricGrid _grid;
    private readonly WildLand _land;
    private readonly Dictionary<GridIndex, SceneryProperties> _places = [];

    public SceneryPlan(IsometricGrid grid, IReadOnlyList<IExpansionBlock> blocks, IGridTilePropertiesList propertiesList)
    {
        _grid = grid;
        _land = new WildLand(grid, blocks);
        foreach (var sight in blocks.SelectMany(block => block.IslandSetupExpansion.Sights))
            _places.Add(sight.Index, (SceneryProperties)propertiesList.GetGridTileProperties(sight.BaseKey)!);
        // Woods leave the feet of a sight free.
        var inView = _places.Keys.SelectMany(index => new GridArea(index + new GridIndex(1, 1), new GridSize(2, 2)).Indices).ToHashSet();
        var places = _land.Indices
            .Where(index => !inView.Contains(index) && !IsOpenSea(grid, index) && !IsNear(index, 1, grid.IsSpring))
            .Select(index => (Index: index, Depth: _land.GetDepth(index), Kinds: GetKinds(index)))
            .Where(place => place.Kinds.Count > 0)
            .OrderBy(place => PlaceChance.Get(place.Index.U, place.Index.V)).ToList();
        foreach (var (index, depth, kinds) in places)
        {
            if (kinds[0].IsWide && depth > 0 && HasRoomForGrove(index, depth) && !HidesWater(index))
                _places.Add(index, ChooseTrees(index, kinds));
        }
        foreach (var (index, depth, kinds) in places)
        {
            if (_places.ContainsKey(index))
                continue;
            if (kinds[0].IsWide && PlaceChance.Get(index.V, index.U) < 0.3f * GetNearness(depth) && IsCompanion(index) && !HidesWater(index))
                _places.Add(index, ChooseTrees(index, kinds));
            else if (PlaceChance.Get(index.V, index.U) < GetShare(index, depth, kinds) && !GetPlacesBefore(index).Any(IsGrove))
                _places.Add(index, ChooseGroup(index, kinds));
        }

        IReadOnlyList<SceneryProperties> GetKinds(GridIndex index)
        {
            var surface = grid.GetSurfaceType(index);
            var kinds = propertiesList.GetSceneryProperties(surface);
            // No tree likes lava.
            return surface == SurfaceType.Rock && grid.IslandId == IslandId.IslandD ? [.. kinds.Where(kind => !kind.IsWide)] : kinds;
        }
    }

    public SceneryProperties? this[GridIndex index] => _places.GetValueOrDefault(index);

    /// <summary>What stands there hides what is lower.</summary>
    public static IEnumerable<GridIndex> GetPlacesBefore(GridIndex index) => Before.Select(step => index + step);

    /// <summary>Around a sign there is a glade: the highest palms would still hide it over three tiles.</summary>
    public static IEnumerable<GridIndex> GetGlade(GridIndex index) => GetPlacesBefore(index).Union(GetPlacesBefore(index + new GridIndex(1, 1)));

    // Without a shore near by nothing grows.
    private static bool IsOpenSea(IsometricGrid grid, GridIndex index) =>
        grid.GetSurfaceType(index) == SurfaceType.Water
        && !IsNear(index, ShoreReach, near => grid.GetSurfaceType(near) is not (SurfaceType.Water or SurfaceType.None));

    // Groves cover half of the tiles around theirs. In the heart of a wood they leave no gaps, towards its edge there are some.
    private bool HasRoomForGrove(GridIndex index, float depth) =>
        Sides.Count(side => IsGrove(index.GetNeighbour(side))) <= (depth > 0.1f ? 1 : 0)
        && (depth > 0.12f || !Array.Exists(Sides, side => IsGrove(index.GetNeighbour(side).GetNeighbour(side))));

    // Hot springs, rivers and ponds can be seen. An oasis stands all around its water, but for gaps.
    private bool HidesWater(GridIndex index) =>
        (!_land.IsAtOasis(index) || PlaceChance.GetSmooth(index.U / 5f, index.V / 5f) < 0.5f)
        && Array.Exists(Before, step => _land.IsCalmWater(index - step) || _grid.IsSpring(index - step));

    // Nobody stands quite alone.
    private bool IsCompanion(GridIndex index) => !IsNear(index, 2, IsGrove) && IsNear(index, 3, IsGrove);

    private bool IsGrove(GridIndex index) => _places.GetValueOrDefault(index) is { IsWide: true };

    // From 1 at the edge of a wood to 0 where nothing tells of it any more.
    private static float GetNearness(float depth) => Math.Clamp(1 - (MathF.Abs(depth) / Fringe), 0, 1);

    private float GetShare(GridIndex index, float depth, IReadOnlyList<SceneryProperties> kinds)
    {
        var drift = Math.Clamp((PlaceChance.GetSmooth((index.U + 32) / 3.5f, index.V / 3.5f) - 0.66f) * 5, 0, 1);
        if (_grid.GetSurfaceType(index) == SurfaceType.Water)
            return (_land.IsCalmWater(index) ? 0.4f : 0.2f) * drift;
        if (!kinds[0].IsWide)
            return 0.55f * Math.Clamp((depth / Fringe) + 0.5f, 0, 1);
        drift *= 0.3f * Math.Min(1, _land.GetNumber(index) / 6);
        return _grid.GetSurfaceType(index) switch
        {
            // Wrecks and mud pots are rare, and don't belong to woods.
            SurfaceType.Beach or SurfaceType.Mud => drift / 2,
            // Snow is calm.
            SurfaceType.Snow => 0.15f * GetNearness(depth),
            _ => Math.Max(drift, 0.3f * GetNearness(depth)),
        };
    }

    // Other trees grow beside rock, here farther from it and there less far.
    private SceneryProperties ChooseTrees(GridIndex index, IReadOnlyList<SceneryProperties> kinds)
    {
        var reach = (int)(6 * PlaceChance.GetSmooth(index.U / 4f, (index.V + 32) / 4f));
        return kinds is [_, { IsWide: true } others, ..] && IsNear(index, reach, near => _grid.GetSurfaceType(near) == SurfaceType.Rock)
            ? others
            : kinds[0];
    }

    // Many of a kind stand together, and the first is the most usual. Reeds and lilies need calm water.
    private SceneryProperties ChooseGroup(GridIndex index, IReadOnlyList<SceneryProperties> kinds)
    {
        kinds = [.. kinds.Where(kind => !kind.IsWide)];
        if (_grid.GetSurfaceType(index) == SurfaceType.Water)
            return kinds[_land.IsCalmWater(index) ? ^1 : 0];
        return kinds[(int)(kinds.Count * Math.Clamp((1.6f * PlaceChance.GetSmooth(index.V / 4f, index.U / 4f)) - 0.5f, 0, 0.99f))];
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
