/*
 * Times the parser of property files with text made up in memory, so the disk plays no part.
 * Describe writes the lines of a building, the parser sorts them into dictionaries, and Read
 * fetches values from each dictionary with their types. ReadGameData repeats this 30 times and
 * returns the median.
 */
using System.Diagnostics;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Benchmarks;

internal static class PropertiesBenchmarks
{
    /// <summary>
    /// Describe writes eight lines for each building, which makes 1,250 × 8 = 10,000 lines.
    /// </summary>
    private const int Buildings = 1250;

    /// <summary>Milliseconds to parse 10,000 lines and to read each value with its type, as at every start of a session.</summary>
    public static double ReadGameData()
    {
        var text = string.Join('\n', Enumerable.Range(0, Buildings).SelectMany(Describe));
        var times = new List<double>();
        for (var run = 0; run < 30; run++)
        {
            var start = Stopwatch.GetTimestamp();
            PropertiesFileParser.ParsePropertyFileFormat(text.Split('\n')).GetPropertyDictionariesWithType("commercial", Read);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        // Takes index 15 of 30 sorted times, the upper of the two in the middle. A few slow runs,
        // such as the first ones while code is still being compiled, hardly change it.
        return times.Order().ElementAt(times.Count / 2);
    }

    /// <summary>
    /// The number in each key keeps the buildings apart, and the type they share lets one query
    /// cover them all.
    /// </summary>
    private static IEnumerable<string> Describe(int building) =>
    [
        $"building{building}.type = commercial",
        $"building{building}.blocksX = 2",
        $"building{building}.stringReference = building_{building}",
        $"building{building}.availability = Shop",
        $"building{building}.constructionDurationSeconds = 3,600",
        $"building{building}.upgradeCash = [100,250,600,1500,4000]",
        $"building{building}.profitPerLevel = [1.5,2.5,4,7,12]",
        $"building{building}.movable = true",
    ];

    /// <summary>
    /// The names and types must fit the lines from Describe. The type line isn't read here, because
    /// the query has already used it.
    /// </summary>
    private static object Read(IPropertyDictionary node) => (
        node.GetProperty<int>("blocksX"),
        node.GetProperty<string>("stringReference"),
        node.GetProperty<BuildingAvailability>("availability"),
        node.GetProperty<int>("constructionDurationSeconds"),
        node.GetPropertyList<long>("upgradeCash"),
        node.GetPropertyList<double>("profitPerLevel"),
        node.GetProperty<bool>("movable"));
}
