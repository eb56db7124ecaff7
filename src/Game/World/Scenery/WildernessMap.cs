namespace Harborside.Game.World;

/// <summary>
/// The land that doesn't belong to the player from the beginning: how deep in a wood each tile lies, and which water is calm.
/// </summary>
internal sealed class WildernessMap
{
    /// <summary>The scenery count of a block at which the edge of a wood runs through its middle.</summary>
    private const float EdgeCount = 13;

    private const float MaxCount = 20;

    private static readonly Direction[] Sides = [Direction.NE, Direction.SE, Direction.SW, Direction.NW];

    private readonly IsometricGrid _grid;
    private readonly Dictionary<GridIndex, float> _sceneryCounts;
    private readonly HashSet<GridIndex> _calmWater;
    // The distance of tiles to the water of an oasis, in tiles.
    private readonly Dictionary<GridIndex, int> _stepsToOasis = [];

    public WildernessMap(IsometricGrid grid, IReadOnlyList<IExpansionBlock> blocks)
    {
        _grid = grid;
        var wild = blocks.Where(block => !block.IslandSetupExpansion.InitiallyUnlocked).ToList();
        _sceneryCounts = wild.ToDictionary(block => block.ExpansionIndex, block => (float)block.IslandSetupExpansion.SceneryItemCount);
        Indices = [.. wild.SelectMany(block => block.AvailableIndices)];
        _calmWater = [.. Indices.Where(index => grid.GetSurfaceType(index) == SurfaceType.Water && IsBetweenShores(index))];
        if (Indices.Any(index => grid.GetSurfaceType(index) == SurfaceType.Sand))
            FindOases();
    }

    public IReadOnlyList<GridIndex> Indices { get; }

    public bool IsCalmWater(GridIndex index) => _calmWater.Contains(index);

    public bool IsAtOasis(GridIndex index) => _stepsToOasis.ContainsKey(index);

    /// <summary>
    /// How deep a tile lies in a wood: above 0 inside, below 0 outside. The scenery counts of neighbouring blocks are blended, and noise
    /// makes the edges irregular.
    /// </summary>
    public float GetDepth(GridIndex index)
    {
        var chance = (0.72f * PositionNoise.GetSmooth(index.U / 9f, index.V / 9f)) + (0.28f * PositionNoise.GetSmooth(index.U / 3.5f, index.V / 3.5f)) - 0.5f;
        var depth = ((GetSceneryCount(index) - EdgeCount) / MaxCount) + (1.1f * chance);
        // Fewer trees grow on rock.
        if (_grid.GetSurfaceType(index) == SurfaceType.Rock)
            depth -= 0.16f;
        return _stepsToOasis.TryGetValue(index, out var steps) ? Math.Max(depth, 0.46f - (0.1f * steps) + (0.6f * chance)) : depth;
    }

    /// <summary>The scenery count at a tile, blended between the neighbouring blocks of the map.</summary>
    public float GetSceneryCount(GridIndex index)
    {
        const float Size = ExpansionUtilities.BlockSize;
        var (u, v) = (((index.U + 0.5f) / Size) - 0.5f, ((index.V + 0.5f) / Size) - 0.5f);
        var (column, row) = ((int)MathF.Floor(u), (int)MathF.Floor(v));
        var (sum, weights) = (0f, 0f);
        for (var i = 0; i < 4; i++)
        {
            var block = new GridIndex(column + (i % 2), row + (i / 2));
            if (!_sceneryCounts.TryGetValue(block, out var number))
                continue;
            var weight = PositionNoise.Ease(1 - MathF.Abs(u - block.U)) * PositionNoise.Ease(1 - MathF.Abs(v - block.V));
            sum += weight * number;
            weights += weight;
        }
        return sum / weights;
    }

    // In a desert, palms grow around calm water.
    private void FindOases()
    {
        const int Reach = 6;
        var queue = new Queue<GridIndex>(_calmWater);
        foreach (var index in _calmWater)
            _stepsToOasis[index] = 0;
        while (queue.TryDequeue(out var index))
        {
            foreach (var next in Sides.Select(index.GetNeighbour))
            {
                if (_grid.GetSurfaceType(next) is SurfaceType.Water or SurfaceType.None || !_stepsToOasis.TryAdd(next, _stepsToOasis[index] + 1))
                    continue;
                if (_stepsToOasis[next] < Reach)
                    queue.Enqueue(next);
            }
        }
    }

    // Calm water has land within a few tiles in all four directions.
    private bool IsBetweenShores(GridIndex index)
    {
        const int Reach = 8;
        return Array.TrueForAll(Sides, HasShore);

        bool HasShore(Direction direction)
        {
            var place = index;
            for (var step = 0; step < Reach; step++)
            {
                place = place.GetNeighbour(direction);
                if (_grid.GetSurfaceType(place) is not (SurfaceType.Water or SurfaceType.None))
                    return true;
            }
            return false;
        }
    }
}
