using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Harborside.Game.Tests.LongestFirstOrderer))]

namespace Harborside.Game.Tests;

/// <summary>
/// Marks a test class that takes ten seconds or more. These start first, because started last they would delay the end of the run.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TakesLongAttribute : Attribute;

public sealed class LongestFirstOrderer : ITestCollectionOrderer
{
    private static readonly HashSet<string> Long =
        [.. typeof(LongestFirstOrderer).Assembly.GetTypes().Where(type => type.IsDefined(typeof(TakesLongAttribute), inherit: false))
            .Select(type => type.FullName!)];

    public IReadOnlyCollection<TTestCollection> OrderTestCollections<TTestCollection>(IReadOnlyCollection<TTestCollection> testCollections)
        where TTestCollection : ITestCollection =>
        [.. testCollections.OrderBy(collection => !Long.Any(name => collection.TestCollectionDisplayName.Contains(name)))];
}
