namespace Harborside.Benchmarks;

/// <summary>A figure with its limit: smaller is better.</summary>
public sealed record Benchmark(string Name, double Limit, string Unit, Func<double> Measure);
