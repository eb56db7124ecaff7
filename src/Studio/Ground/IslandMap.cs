namespace Harborside.Studio;

public enum Surface { Water, Beach, Sand, Grass, Rock, Mud, Snow }

/// <summary>What the tiles of an island are made of, read from the map that the game reads, too (<c>docs/islands.md</c>).</summary>
public sealed class IslandMap(string name, IReadOnlyList<string> rows, Surface beyond = Surface.Water)
{
    private IReadOnlyList<Mountain>? _mountains;

    /// <summary>Grass without an end.</summary>
    public static IslandMap Meadow { get; } = new("meadow", ["G"], Surface.Grass);

    /// <summary>All islands of the game, and those that pass by.</summary>
    public static IReadOnlyList<IslandMap> All { get; } =
    [
        .. new[] { "islands", "event-islands" }
            .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Repository.Root, "content", folder), "*.txt").Order(StringComparer.Ordinal))
            .Select(Read),
    ];

    public string Name => name;

    /// <summary>It passes by with a mail ship on top: letters lie on its sand, and its sun is low.</summary>
    public bool IsAdrift { get; private init; }

    /// <summary>A letter a tile; a row for each V.</summary>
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

    /// <summary>Land where nobody builds.</summary>
    public bool IsWild(int u, int v) => char.IsLower(LetterAt(u, v)) && this[u, v] != Surface.Water;

    public IReadOnlyList<Mountain> Mountains => _mountains ??= Mountain.Find(this);

    public bool IsMountain(int u, int v) => Mountains.Any(mountain => mountain.Tiles.Contains((u, v)));

    public int Count(Surface surface) =>
        Enumerable.Range(0, SizeV).Sum(v => Enumerable.Range(0, SizeU).Count(u => this[u, v] == surface));

    /// <summary>The tiles in which hot water boils.</summary>
    public IReadOnlyList<(int U, int V)> Springs { get; } =
        [.. from v in Enumerable.Range(0, rows.Count) from u in Enumerable.Range(0, rows[v].Length) where rows[v][u] == 'H' select (u, v)];

    /// <summary>The middles of islets that are too small for a mountain.</summary>
    public IEnumerable<(int U, int V)> IsletTiles =>
        from v in Enumerable.Range(0, SizeV)
        from u in Enumerable.Range(0, SizeU)
        where IsWild(u, v) && this[u, v] != Surface.Beach && !IsMountain(u, v)
        select (u, v);

    /// <summary>The middle tile of each islet in the sea around.</summary>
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

    /// <summary>Straight piers: their first tile, and how far they go in one of the two directions.</summary>
    public IEnumerable<(int U, int V, int Length, bool IsAlongU)> Piers =>
        from v in Enumerable.Range(0, SizeV)
        from u in Enumerable.Range(0, SizeU)
        where IsPier(u, v) && !IsPier(u - 1, v) && !IsPier(u, v - 1)
        let isAlongU = IsPier(u + 1, v)
        select (u, v, Enumerable.Range(1, SizeU).First(i => !(isAlongU ? IsPier(u + i, v) : IsPier(u, v + i))), isAlongU);

    private bool IsPier(int u, int v) => LetterAt(u, v) == '=';

    private char LetterAt(int u, int v) => (uint)u < (uint)SizeU && (uint)v < (uint)SizeV ? rows[v][u] : '\0';

    private static IslandMap Read(string file) => new(Path.GetFileNameWithoutExtension(file),
    [
        .. File.ReadLines(file).SkipWhile(line => line != "[ground]").Skip(1).TakeWhile(line => !line.StartsWith('['))
            .Select(line => line.Replace(" ", "")).Where(line => line.Length > 0 && line[0] != '#'),
    ])
    {
        IsAdrift = Path.GetFileName(Path.GetDirectoryName(file)) == "event-islands",
    };
}
