using System.Globalization;

namespace Harborside.Benchmarks;

/// <summary>Reads more details about this process than .NET offers. They only exist on Linux.</summary>
internal static class ProcessFiles
{
    private const string Folder = "/proc/self";
    private const double TicksInSecond = 100;

    /// <summary>Returns the memory that contains mapped files: programs and libraries, including those of the graphics driver.</summary>
    public static double ReadMappedBytes() =>
        File.Exists($"{Folder}/status")
        && Array.Find(File.ReadAllLines($"{Folder}/status"), static line => line.StartsWith("RssFile:", StringComparison.Ordinal)) is { } line
            ? double.Parse(line.Split(':')[1].Replace("kB", ""), CultureInfo.InvariantCulture) * 1024
            : 0;

    /// <summary>Returns the processor time of all threads since the start, by their names without numbers.</summary>
    public static Dictionary<string, TimeSpan> ReadThreadTimes()
    {
        var times = new Dictionary<string, TimeSpan>();
        if (!Directory.Exists($"{Folder}/task"))
            return times;
        foreach (var thread in Directory.GetDirectories($"{Folder}/task"))
        {
            try
            {
                var line = File.ReadAllText($"{thread}/stat");
                var (start, end) = (line.IndexOf('('), line.LastIndexOf(')'));
                var name = line[(start + 1)..end].TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9', '-');

                // The 14th and 15th word are the times in user mode and in the kernel; the name is the second.
                var words = line[(end + 2)..].Split(' ');
                var ticks = long.Parse(words[11], CultureInfo.InvariantCulture) + long.Parse(words[12], CultureInfo.InvariantCulture);
                times[name] = times.GetValueOrDefault(name) + TimeSpan.FromSeconds(ticks / TicksInSecond);
            }
            catch (IOException)
            {
                // The thread has just ended.
            }
        }
        return times;
    }
}
