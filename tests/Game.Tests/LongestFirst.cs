using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Harborside.Game.Tests.LongestFirst))]

namespace Harborside.Game.Tests;

/// <summary>
/// Marks a test class that takes ten seconds or more. These start first, because started last they would delay the end of the run.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TakesLongAttribute : Attribute;

public sealed class LongestFirst : ITestCollectionOrderer
{
    private static readonly HashSet<string> Long =
        [.. typeof(LongestFirst).Assembly.GetTypes().Where(type => type.IsDefined(typeof(TakesLongAttribute), inherit: false)).Select(type => type.FullName!)];

    public IReadOnlyCollection<TTestCollection> OrderTestCollections<TTestCollection>(IReadOnlyCollection<TTestCollection> testCollections)
        where TTestCollection : ITestCollection =>
        [.. testCollections.OrderBy(collection => !Long.Any(name => collection.TestCollectionDisplayName.Contains(name)))];
}
