using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>The plan of a neighbour's town, or of a part of it. Letters are the corners of buildings, and # is a road.</summary>
/// <param name="Level">The level of the buildings.</param>
/// <param name="PlayerLevel">The player level up to which the rest of the town is simulated; 0 if there is no rest.</param>
internal sealed record NeighbourPlan(
    string Name, IslandId Island, int Level, int PlayerLevel, IReadOnlyDictionary<char, string> Legend, IReadOnlyList<string> Rows)
{
    public const char Road = '#';

    public int Width => Rows.Max(row => row.Length);

    /// <summary>Every letter and road with its position on the plan.</summary>
    public IEnumerable<(char Letter, int Column, int Row)> Pieces =>
        from row in Enumerable.Range(0, Rows.Count)
        from column in Enumerable.Range(0, Rows[row].Length)
        where Rows[row][column] != '.'
        select (Rows[row][column], column, row);

    /// <summary>
    /// Reads plans that are separated by empty lines. Each begins with a line for name, island and levels, followed by the buildings and
    /// the map.
    /// </summary>
    public static IEnumerable<NeighbourPlan> ReadAll(string path)
    {
        foreach (var part in string.Join('\n', File.ReadLines(path).Where(line => !line.StartsWith("# "))).Split("\n\n", StringSplitOptions.RemoveEmptyEntries))
        {
            var lines = part.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            var title = lines[0].Split(' ');
            var legend = lines.Skip(1).TakeWhile(line => line.Contains(' ')).ToDictionary(line => line[0], line => line[2..].Trim());
            yield return new NeighbourPlan(
                title[0], Enum.Parse<IslandId>(title[1]), int.Parse(title[2]), title.Length > 3 ? int.Parse(title[3]) : 0, legend, lines[(1 + legend.Count)..]);
        }
    }
}
