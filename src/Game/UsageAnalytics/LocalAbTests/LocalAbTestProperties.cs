using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

/// <summary>An A/B test that needs no server. While it runs, each new player gets one of its values at random.</summary>
[BalancePropertyClass("abTest")]
[BalanceHiddenProperty("startDate", ParseType = typeof(DateTime))]
[BalanceHiddenProperty("endDate", ParseType = typeof(DateTime))]
[BalanceHiddenProperty("abValues", ParseType = typeof(IReadOnlyList<long>))]
public sealed class LocalAbTestProperties(IPropertyDictionary group)
{
    private readonly DateTime _startDate = group.GetProperty<DateTime>("startDate");
    private readonly DateTime _endDate = group.GetProperty<DateTime>("endDate");
    private readonly IReadOnlyList<long> _values = group.GetPropertyList<long>("abValues");

    public string BaseKey => group.BaseKey;

    [BalanceProperty("testId")]
    public int TestId { get; } = group.GetProperty<int>("testId");

    public bool IsActive => AntiCheatDateTime.UtcNow is var now && now >= _startDate && now < _endDate;

    /// <summary>Chooses a group. Before and after the test, this is always the control group, which has the first value.</summary>
    public int GetRandomGroup(out bool isControlGroup)
    {
        isControlGroup = !IsActive;
        return isControlGroup ? 0 : GameRandom.Shared.Next(0, _values.Count);
    }

    /// <summary>The value of a group. For an invalid group, the first or the last value.</summary>
    public long GetValue(int group) => _values.GetElementClamped(group);
}
