using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

[BalancePropertyClass("dailyFirstAppOpenTracker", IsBaseKey = true)]
public sealed class DailyFirstAppOpenTrackerProperties(IPropertyDictionary group) : IPropertyGroup<DailyFirstAppOpenTrackerProperties>
{
    /// <summary>The number of days that are recorded.</summary>
    [BalanceProperty("stackSize")]
    public int StackSize { get; } = group.GetProperty<int>("stackSize");

    public static DailyFirstAppOpenTrackerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("dailyFirstAppOpenTracker"));
}
