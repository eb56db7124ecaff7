namespace Harborside.Game.Tests;

/// <summary>The seeds of tests in which players act at random. The environment variable SEEDS replaces them, such as SEEDS=1-200.</summary>
internal static class RandomSeeds
{
    /// <param name="last">The last seed if the variable isn't set. The first one is 1.</param>
    public static TheoryData<int> Get(int last)
    {
        var range = (Environment.GetEnvironmentVariable("SEEDS") ?? $"1-{last}").Split('-').Select(int.Parse).ToArray();
        return [.. Enumerable.Range(range[0], range[^1] - range[0] + 1)];
    }
}
