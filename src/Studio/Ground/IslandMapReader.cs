/*
 * Turns a text file with titled sections into an IslandMap. Read asks ReadSection for the lines of
 * one title at a time, and the other methods parse these into numbers, positions and ways. The
 * file is read anew for each section, so their order in it doesn't matter. Malformed lines throw
 * instead of being skipped.
 */
using System.Globalization;
using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Reads the island maps written by designers, as far as the studio needs them. <c>docs/islands.md</c> explains the format.
/// </summary>
public static class IslandMapReader
{
    /// <summary>Number of tiles along the side of an expansion block.</summary>
    private const int BlockSize = 8;

    /// <summary>
    /// Without spaces, each character of a ground row is one tile. The ground section must not be
    /// empty, because SizeU reads the first row. Homes are counted in blocks: "start" as the third
    /// word of the second land row gives (2.5, 1.5) * 8 = (20, 12).
    /// </summary>
    public static IslandMap Read(string file) =>
        new(Path.GetFileNameWithoutExtension(file), [.. ReadSection(file, "ground").Select(line => line.Replace(" ", ""))])
        {
            IsAdrift = Path.GetFileName(Path.GetDirectoryName(file)) == "event-islands",
            Crests = [.. ReadSection(file, "dunes").Select(ReadWay)],
            Thickets = [.. ReadSection(file, "thickets").Select(ReadPlace).Select(thicket => (ReadNumber(thicket.Name), thicket.Place))],
            Streams = [.. ReadSection(file, "streams").Select(ReadWay)],
            Spits = [.. ReadSection(file, "spits").Select(ReadWay)],
            Sights = [.. ReadSection(file, "sights").Select(ReadPlace)],
            Shoals = [.. ReadSection(file, "shoals").Select(ReadWay)],
            Bars = [.. ReadSection(file, "bars").Select(ReadWay)],
            Creeks = [.. ReadSection(file, "creeks").Select(ReadWay)],
            Homes =
            [
                .. from row in ReadSection(file, "land").Index()
                   from block in row.Item.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index()
                   where block.Item == "start"
                   select new Vector2(block.Index + 0.5f, row.Index + 0.5f) * BlockSize,
            ],
            Paths = [.. ReadSection(file, "paths").Select(line => ReadPoints(line).ToArray())],
        };

    /// <summary>
    /// A missing section gives no lines, so optional ones can be left out. The title must match the
    /// whole line.
    /// </summary>
    private static IEnumerable<string> ReadSection(string file, string title) =>
        File.ReadLines(file).SkipWhile(line => line != $"[{title}]").Skip(1).TakeWhile(line => !line.StartsWith('['))
            .Where(line => line.Length > 0 && line[0] != '#');

    private static Way ReadWay(string line) => line.Split(' ', 2) is [var size, var points]
        ? new(ReadNumber(size), [.. ReadPoints(points)])
        : throw new FormatException($"'{line}' is not a size followed by positions, such as '1.2 29,6.8 30.3,5.9'");

    /// <summary>
    /// Text after the position is ignored. The position can't contain a space, and Single rejects a
    /// second point. Thickets have their radius in place of the name.
    /// </summary>
    private static (string Name, Vector2 Place) ReadPlace(string line) => line.Split(' ', 3) is [var name, var place, ..]
        ? (name, ReadPoints(place).Single())
        : throw new FormatException($"'{line}' is not a name followed by a position, such as 'sandstoneArch 29,6'");

    /// <summary>
    /// Commas and spaces separate alike, and numbers pair up in order. An odd count throws at
    /// point[1].
    /// </summary>
    private static IEnumerable<Vector2> ReadPoints(string line) =>
        line.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(ReadNumber).Chunk(2).Select(point => new Vector2(point[0], point[1]));

    /// <summary>
    /// With the culture of the computer, "6.8" could be read as 68.
    /// </summary>
    private static float ReadNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
