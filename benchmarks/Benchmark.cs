namespace Harborside.Benchmarks;

/// <summary>A measurement with its limit. Smaller values are better.</summary>
public sealed record Benchmark(string Name, double Limit, string Unit, Func<double> Measure)
{
    /// <summary>Whether other programs can disturb the result, as they do with times. Numbers of bytes are exact.</summary>
    public bool CanBeDisturbed => Unit is ("ns" or "ms" or "s" or "cores" or "times");

    public bool IsSelected(string[] words) => words.Length == 0 || words.Any(word => Name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
