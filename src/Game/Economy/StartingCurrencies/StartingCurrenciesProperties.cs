using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Economy;

/// <summary>The currencies of a new player.</summary>
[BalancePropertyClass("startingCurrencies", IsBaseKey = true)]
public sealed class StartingCurrenciesProperties(IPropertyDictionary group) : IPropertyGroup<StartingCurrenciesProperties>
{
    [BalanceProperty("cashValue")]
    public long CashValue { get; } = group.GetProperty<long>("cashValue");

    [BalanceNestedProperty("startingGoldAbTest", Type = "abTest")]
    public LocalAbTestProperties StartingGoldAbTestProperties { get; } = ReadTest(group, "startingGoldAbTest");

    [BalanceNestedProperty("startingCranesAbTest", Type = "abTest")]
    public LocalAbTestProperties StartingCranesAbTestProperties { get; } = ReadTest(group, "startingCranesAbTest");

    /// <summary>Uses the same group as the test for the permanent cranes.</summary>
    [BalanceNestedProperty("startingTemporaryCranesAbTest", Type = "abTest")]
    public LocalAbTestProperties StartingTemporaryCranesAbTestProperties { get; } = ReadTest(group, "startingTemporaryCranesAbTest");

    public static StartingCurrenciesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("startingCurrencies"));

    private static LocalAbTestProperties ReadTest(IPropertyDictionary group, string key) =>
        group.GetNestedPropertyDictionary(key, test => new LocalAbTestProperties(test));
}
