using Harborside.Game.Persistence;

namespace Harborside.Game.Analytics;

/// <summary>An experiment that needs no server: while it runs, every new player draws one of its values.</summary>
public sealed class LocalAbTestProperties(IPropertyDictionary group)
{
    private readonly DateTime _startDate = group.GetProperty<DateTime>("startDate");
    private readonly DateTime _endDate = group.GetProperty<DateTime>("endDate");
    private readonly IReadOnlyList<long> _values = group.GetPropertyList<long>("abValues");

    public int TestId { get; } = group.GetProperty<int>("testId");

    public bool IsActive => AntiCheatDateTime.UtcNow is var now && now >= _startDate && now < _endDate;

    /// <summary>Before and after the test everybody is in the control group, which has the first value.</summary>
    public int GetRandomGroup(out bool isControlGroup)
    {
        isControlGroup = !IsActive;
        return isControlGroup ? 0 : GameRandom.Shared.Next(0, _values.Count);
    }

    /// <summary>Beyond the ends it is the value at that end.</summary>
    public long GetValue(int group) => _values.GetElementClamped(group);
}
