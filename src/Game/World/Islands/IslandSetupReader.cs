using System.Globalization;
using System.Text.RegularExpressions;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Reads the map files of islands. <c>docs/islands.md</c> describes the format.</summary>
public sealed partial class IslandSetupReader
{
    private const char Pier = '=';
    private const char OpenSea = '.';
    private const char Spring = 'H';

    private static readonly Dictionary<char, SurfaceType> Surfaces = new()
    {
        ['G'] = SurfaceType.Grass,
        ['B'] = SurfaceType.Beach,
        ['W'] = SurfaceType.Water,
        ['S'] = SurfaceType.Sand,
        ['R'] = SurfaceType.Rock,
        ['M'] = SurfaceType.Mud,
        [Spring] = SurfaceType.Mud,
        ['N'] = SurfaceType.Snow,
    };

    private readonly string _name;
    private readonly Dictionary<string, string> _values = [];
    private readonly Dictionary<string, List<(string Text, int Line)>> _sections = [];

    private IslandSetupReader(string name, string text)
    {
        _name = name;
        var section = "";
        foreach (var (index, line) in text.Split('\n').Select(line => line.Trim()).Index())
        {
            if (line == "" || line.StartsWith('#'))
                continue;
            if (line is ['[', .. var title, ']'])
                _sections[section = title] = [];
            else if (section != "")
                _sections[section].Add((line, index + 1));
            else if (line.Split('=', StringSplitOptions.TrimEntries) is [var key, var value])
                _values[key] = value;
            else
                throw Fault(index + 1, "isn't in the form 'name = value'");
        }
    }

    /// <summary>Reads the maps of all islands.</summary>
    public static IReadOnlyList<IslandSetup> LoadAll() =>
        [.. Resources.Content.List("islands").Select(path => Read(path, Resources.Content.ReadText(path)!))
            .OrderBy(setup => setup.IslandId)];

    /// <param name="name">The file name, for error messages.</param>
    public static IslandSetup Read(string name, string text) => new IslandSetupReader(name, text).Read();

    private IslandSetup Read()
    {
        var tiles = ReadGround();
        return new IslandSetup
        {
            Key = Path.GetFileNameWithoutExtension(_name),
            IslandId = Enum.Parse<IslandId>(GetValue("island")),
            IslandName = Localization.Key(GetValue("name")),
            BuildingsVersion = int.Parse(GetValue("version"), CultureInfo.InvariantCulture),
            Tiles = tiles,
            IslandBounds = ReadBounds(),
            Expansions = ReadLand(tiles),
            SpecialBuildings = ReadBuildings("places"),
            StartingBuildings = ReadBuildings("start"),
        };
    }

    private Rect ReadBounds()
    {
        if (!_values.TryGetValue("bounds", out var value))
            return default;
        var sides = value.Split([' ', ',']).Select(side => float.Parse(side, CultureInfo.InvariantCulture)).ToList();
        return sides is [var left, var bottom, var right, var top]
            ? Rect.Between(new(left, bottom), new(right, top))
            : throw new FormatException($"{_name} has bounds that aren't in the form '-2800,-3000 2800,-200'");
    }

    private string GetValue(string key) => _values.GetValueOrDefault(key) ?? throw new FormatException($"{_name} has no '{key}'");

    private IReadOnlyList<(string Text, int Line)> GetLines(string section) => _sections.GetValueOrDefault(section) ?? [];

    private TilesData ReadGround()
    {
        var rows = GetLines("ground").Select(row => (Tiles: row.Text.Replace(" ", ""), row.Line)).ToList();
        var size = new GridSize(rows.First().Tiles?.Length ?? 0, rows.Count);
        var surfaces = new List<SurfaceType>(size.Magnitude);
        var buildable = new List<bool>(size.Magnitude);
        var springs = new HashSet<GridIndex>();
        foreach (var (v, (tiles, line)) in rows.Index())
        {
            if (tiles.Length != size.U)
                throw Fault(line, $"has {tiles.Length} tiles, but the first row has {size.U}");
            foreach (var (u, tile) in tiles.Index())
            {
                if (tile == Spring)
                    springs.Add(new GridIndex(u, v));
                surfaces.Add(ReadSurface(tile, line));
                buildable.Add(char.IsUpper(tile));
            }
        }
        return new TilesData(size, [.. surfaces], [.. buildable]) { Springs = springs };
    }

    private SurfaceType ReadSurface(char tile, int line) => tile switch
    {
        OpenSea or Pier => SurfaceType.None,
        _ => Surfaces.TryGetValue(char.ToUpperInvariant(tile), out var surface)
            ? char.IsLower(tile) && surface != SurfaceType.Water ? SurfaceType.None : surface
            : throw Fault(line, $"has an unknown ground '{tile}'"),
    };

    private List<IslandSetupExpansion> ReadLand(TilesData tiles)
    {
        // Landmarks on tiles where nobody can build are part of the pictures of the land.
        var sights = ReadBuildings("sights").Where(sight => tiles.IsBuildable(sight.Index))
            .ToLookup(sight => ExpansionUtilities.GetExpansionIndex(sight.Index));
        var blocks = new List<IslandSetupExpansion>();
        foreach (var (v, (text, line)) in GetLines("land").Index())
        {
            foreach (var (u, word) in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
            {
                var index = new GridIndex(u, v);
                if (word != "-")
                    blocks.Add(ReadBlock(index, word, line) with { Sights = [.. sights[index]] });
            }
        }
        return blocks;
    }

    private IslandSetupExpansion ReadBlock(GridIndex index, string word, int line)
    {
        if (LandWord().Match(word) is not { Success: true } match)
            throw Fault(line, $"has unknown land '{word}'");
        const int LastTile = ExpansionUtilities.BlockSizeU - 1;
        return new IslandSetupExpansion(index)
        {
            Unlockable = !Is("never"),
            InitiallyUnlocked = Is("start"),
            AutomaticallyUnlocked = Is("free"),
            PortalUnlockable = Is("portal"),
            SceneryItemCount = GetNumber("scenery", 0),
            ExpansionChestType = (ExpansionChestType)GetNumber("chest", match.Groups["star"].Success ? (int)ExpansionChestType.Type1 : 0),
            ExpansionChestPositionType = word.EndsWith("@centre", StringComparison.Ordinal) ? ExpansionChestPositionType.Center
                : match.Groups["u"].Success ? ExpansionChestPositionType.Hint
                : ExpansionChestPositionType.Random,
            ExpansionChestHintIndex = new GridIndex(LastTile - GetNumber("u", LastTile), LastTile - GetNumber("v", LastTile)),
        };

        bool Is(string kind) => match.Groups["kind"].Captures.Any(capture => capture.Value == kind);

        int GetNumber(string group, int defaultValue) => match.Groups[group] is { Success: true, ValueSpan: var digits }
            ? int.Parse(digits, CultureInfo.InvariantCulture) : defaultValue;
    }

    [GeneratedRegex(@"^((^|\+)(?<kind>start|sale|free|portal|never))+(?<scenery>\d+)?((?<star>\*)(?<chest>\d+)?(@centre|@(?<u>[0-7]),(?<v>[0-7]))?)?$")]
    private static partial Regex LandWord();

    private List<IslandSetupBuilding> ReadBuildings(string section) =>
        [.. GetLines(section).Select(building => ReadBuilding(building.Text, building.Line))];

    private IslandSetupBuilding ReadBuilding(string text, int line)
    {
        if (text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) is [var baseKey, var u, var v, .. var rest]
            && int.TryParse(u, out var indexU) && int.TryParse(v, out var indexV))
        {
            var isFlipped = rest is ["mirrored", ..];
            if (rest[(isFlipped ? 1 : 0)..] is var state && (state is [] || (state is [var only] && StorageController.StringToStorage(only, out _))))
                return new IslandSetupBuilding(baseKey, new GridIndex(indexU, indexV), isFlipped, state.FirstOrDefault() ?? "");
        }
        throw Fault(line, "is no building such as 'portTarry 47,55 mirrored'");
    }

    private FormatException Fault(int line, string fault) => new($"{_name}({line}) {fault}");
}
