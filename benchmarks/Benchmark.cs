namespace Harborside.Benchmarks;

/// <summary>A measurement with its limit. Smaller values are better.</summary>
public sealed record Benchmark(string Name, double Limit, string Unit, Func<double> Measure)
{
    /// <summary>Whether the benchmark takes minutes. Such a benchmark only runs if its name begins with one of the given words.</summary>
    public bool IsLong { get; init; }

    /// <summary>
    /// Whether other programs can disturb the result, as they do with times. Numbers of bytes and losses are exact, so a single value
    /// beyond the limit counts.
    /// </summary>
    public bool CanBeDisturbed => !IsLong && Unit is ("ns" or "ms" or "s" or "cores" or "times");

    public bool IsSelected(string[] words) => IsLong
        ? words.Any(word => Name.StartsWith(word, StringComparison.OrdinalIgnoreCase))
        : words.Length == 0 || words.Any(word => Name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
