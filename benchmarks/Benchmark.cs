namespace Harborside.Benchmarks;

/// <summary>A figure with its limit: smaller is better.</summary>
public sealed record Benchmark(string Name, double Limit, string Unit, Func<double> Measure)
{
    /// <summary>Takes minutes, and so only runs for those whose word begins its name.</summary>
    public bool IsLong { get; init; }

    /// <summary>Time also tells what else the machine had to do. Bytes and losses don't, and once is too often for them.</summary>
    public bool IsDisturbed => !IsLong && Unit is ("ns" or "ms" or "s" or "cores" or "times");

    public bool IsMeant(string[] words) => IsLong
        ? words.Any(word => Name.StartsWith(word, StringComparison.OrdinalIgnoreCase))
        : words.Length == 0 || words.Any(word => Name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
