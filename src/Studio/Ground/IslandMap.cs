using System.Numerics;

namespace Harborside.Studio;

public enum Surface { Water, Beach, Sand, Grass, Rock, Mud, Snow }

/// <summary>Surfaces of the tiles of an island, read from the same map as in the game (<c>docs/islands.md</c>).</summary>
public sealed class IslandMap(string name, IReadOnlyList<string> rows, Surface beyond = Surface.Water)
{
    private IReadOnlyList<Mountain>? _mountains;
    private IReadOnlyList<Surface>? _soils;

    /// <summary>Endless grass.</summary>
    public static IslandMap Meadow { get; } = new("meadow", ["G"], Surface.Grass);

    /// <summary>All islands of the game, including event islands.</summary>
    public static IReadOnlyList<IslandMap> All { get; } =
    [
        .. new[] { "islands", "event-islands" }
            .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Repository.Root, "content", folder), "*.txt").Order(StringComparer.Ordinal))
            .Select(IslandMapReader.Read),
    ];

    public string Name => name;

    /// <summary>
    /// Whether it is an event island with a stranded mail ship: letters lie on its sand, and the light is that of a low sun.
    /// </summary>
    public bool IsAdrift { get; init; }

    /// <summary>Areas in which the tops of young firs show above the snow: their radius and middle.</summary>
    public IReadOnlyList<(float Reach, Vector2 Middle)> Thickets { get; init; } = [];

    /// <summary>Frozen streams.</summary>
    public IReadOnlyList<Way> Streams { get; init; } = [];

    /// <summary>Middles of the expansion blocks on which a town begins.</summary>
    public IReadOnlyList<Vector2> Homes { get; init; } = [];

    /// <summary>The positions through which each footpath winds.</summary>
    public IReadOnlyList<Vector2[]> Paths { get; init; } = [];

    /// <summary>Crests of large dunes and snowdrifts, with the steep side on the right.</summary>
    public IReadOnlyList<Way> Crests { get; init; } = [];

    /// <summary>Sandbanks just below the water.</summary>
    public IReadOnlyList<Way> Shoals { get; init; } = [];

    /// <summary>Sandbanks above the water.</summary>
    public IReadOnlyList<Way> Bars { get; init; } = [];

    /// <summary>Channels that the tide has cut through a beach.</summary>
    public IReadOnlyList<Way> Creeks { get; init; } = [];

    /// <summary>Sand that connects islets with the coast.</summary>
    public IReadOnlyList<Way> Spits { get; init; } = [];

    /// <summary>Rocks and similar objects, by the names of their pictures.</summary>
    public IReadOnlyList<(string Name, Vector2 Place)> Sights { get; init; } = [];

    /// <summary>
    /// The <see cref="Sights"/> on land that is never sold. The game draws the others, because they disappear with the woods when land is
    /// bought.
    /// </summary>
    public IEnumerable<(string Name, Vector2 Place)> WildSights =>
        Sights.Where(sight => !char.IsUpper(LetterAt((int)sight.Place.X, (int)sight.Place.Y)));

    /// <summary>One letter for each tile, and one row for each V.</summary>
    public IReadOnlyList<string> Rows => rows;

    public int SizeU => rows[0].Length;

    public int SizeV => rows.Count;

    public Surface this[int u, int v] => char.ToUpperInvariant(LetterAt(u, v)) switch
    {
        'G' => Surface.Grass,
        'B' => Surface.Beach,
        'S' => Surface.Sand,
        'R' => Surface.Rock,
        'M' or 'H' => Surface.Mud,
        'N' => Surface.Snow,
        '\0' => beyond,
        _ => Surface.Water,
    };

    /// <summary>The surfaces of the land except beaches, the most common first.</summary>
    public IReadOnlyList<Surface> Soils => _soils ??=
    [
        .. Enumerable.Range(0, SizeV).SelectMany(v => Enumerable.Range(0, SizeU).Select(u => this[u, v]))
            .Where(surface => surface is not (Surface.Water or Surface.Beach)).CountBy(surface => surface)
            .OrderByDescending(surface => surface.Value).Select(surface => surface.Key),
    ];

    public Surface Soil => Soils[0];

    /// <summary>Whether the island has more than twice as much beach as soil, like islets in shallow water.</summary>
    public bool IsSandy => Count(Surface.Beach) > 2 * Count(Soil);

    /// <summary>Whether a tile is land that can't be built on.</summary>
    public bool IsWild(int u, int v) => char.IsLower(LetterAt(u, v)) && this[u, v] != Surface.Water;

    public IReadOnlyList<Mountain> Mountains => _mountains ??= Mountain.Find(this);

    public bool IsMountain(int u, int v) => Mountains.Any(mountain => mountain.Tiles.Contains((u, v)));

    public int Count(Surface surface) =>
        Enumerable.Range(0, SizeV).Sum(v => Enumerable.Range(0, SizeU).Count(u => this[u, v] == surface));

    /// <summary>Tiles with hot springs.</summary>
    public IReadOnlyList<(int U, int V)> Springs { get; } =
        [.. from v in Enumerable.Range(0, rows.Count) from u in Enumerable.Range(0, rows[v].Length) where rows[v][u] == 'H' select (u, v)];

    /// <summary>Middles of islets that are too small for a mountain.</summary>
    public IEnumerable<(int U, int V)> IsletTiles =>
        from v in Enumerable.Range(0, SizeV)
        from u in Enumerable.Range(0, SizeU)
        where IsWild(u, v) && this[u, v] != Surface.Beach && !IsMountain(u, v)
        select (u, v);

    /// <summary>The middle tile of each islet around the island.</summary>
    public IEnumerable<(int U, int V)> Islets
    {
        get
        {
            var seen = new HashSet<(int, int)>();
            for (var v = 0; v < SizeV; v++)
                for (var u = 0; u < SizeU; u++)
                {
                    List<(int U, int V)> tiles = [];
                    Collect(u, v, tiles);
                    if (tiles.Count < 4 || tiles.Any(tile => IsMountain(tile.U, tile.V))) continue;
                    var (middleU, middleV) = (tiles.Average(tile => tile.U), tiles.Average(tile => tile.V));
                    yield return tiles.MinBy(tile => Math.Pow(tile.U - middleU, 2) + Math.Pow(tile.V - middleV, 2));
                }

            void Collect(int u, int v, List<(int U, int V)> tiles)
            {
                if (!IsWild(u, v) || !seen.Add((u, v))) return;
                tiles.Add((u, v));
                for (var i = 0; i < 9; i++) Collect(u + i % 3 - 1, v + i / 3 - 1, tiles);
            }
        }
    }

    /// <summary>The straight piers, each with its first tile, its length and its direction.</summary>
    public IEnumerable<(int U, int V, int Length, bool IsAlongU)> Piers =>
        from v in Enumerable.Range(0, SizeV)
        from u in Enumerable.Range(0, SizeU)
        where IsPier(u, v) && !IsPier(u - 1, v) && !IsPier(u, v - 1)
        let isAlongU = IsPier(u + 1, v)
        select (u, v, Enumerable.Range(1, SizeU).First(i => !(isAlongU ? IsPier(u + i, v) : IsPier(u, v + i))), isAlongU);

    private bool IsPier(int u, int v) => LetterAt(u, v) == '=';

    private char LetterAt(int u, int v) => (uint)u < (uint)SizeU && (uint)v < (uint)SizeV ? rows[v][u] : '\0';
}
