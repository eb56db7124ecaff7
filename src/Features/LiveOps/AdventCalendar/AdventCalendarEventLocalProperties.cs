using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of the advent calendar: the rewards, and the time at which a new day begins.</summary>
[BalancePropertyClass("adventCalendar", IsBaseKey = true)]
public sealed class AdventCalendarEventLocalProperties(IPropertyDictionary properties, BuildingPropertiesList buildings)
    : IPropertyGroup<AdventCalendarEventLocalProperties>
{
    /// <summary>The rewards in bags, which are used up one after the other. The last bag is used again if more are needed.</summary>
    public IReadOnlyList<AdventCalendarRewardBagProperties> AllRewardBagProperties { get; } =
        AdventCalendarRewardBagProperties.CreateAllNested(properties, buildings);

    /// <summary>When a new day begins, in minutes after midnight.</summary>
    [BalanceProperty("dayRefreshTimeOffsetMinutes")]
    public int DayRefreshTimeOffset { get; } = properties.GetProperty<int>("dayRefreshTimeOffsetMinutes");

    /// <summary>The building that the help popup shows as the main reward.</summary>
    [BalanceBuildingReferenceProperty("rewardBuildingToShow")]
    public BuildingProperties HelpPopupBuilding { get; } = properties.GetBuildingProperties(buildings, "rewardBuildingToShow");

    public static AdventCalendarEventLocalProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendar"), properties.BuildingPropertiesList);
}

[BalancePropertyClass("adventCalendarRewardBag")]
public sealed class AdventCalendarRewardBagProperties(IPropertyDictionary bag, BuildingPropertiesList buildings)
{
    [BalanceProperty("rewards")]
    public IReadOnlyList<Currency> Rewards { get; } = bag.GetPropertyList<Currency>("rewards");

    [BalanceBuildingReferenceProperty("buildings", RequiredKey = false)]
    public IReadOnlyList<BuildingProperties> Buildings { get; } = bag.GetOptionalBuildingPropertiesList(buildings, "buildings");

    [BalanceProperty("roads", RequiredKey = false)]
    public IReadOnlyList<RoadType> Roads { get; } = bag.GetOptionalPropertyList<RoadType>("roads");

    public static IReadOnlyList<AdventCalendarRewardBagProperties> CreateAllNested(IPropertyDictionary properties, BuildingPropertiesList buildings) =>
        properties.GetAllNestedPropertyDictionariesWithType("adventCalendarRewardBag", bag => new AdventCalendarRewardBagProperties(bag, buildings));
}

/// <summary>Game data that says when the advent calendar runs.</summary>
[BalancePropertyClass("adventCalendarEventTrigger", IsBaseKey = true)]
public sealed class AdventCalendarEventTriggerProperties(IPropertyDictionary properties) : IPropertyGroup<AdventCalendarEventTriggerProperties>
{
    [BalanceProperty("startDate")]
    public DateTime StartDate { get; } = properties.GetProperty<DateTime>("startDate");

    [BalanceProperty("endDate")]
    public DateTime EndDate { get; } = properties.GetProperty<DateTime>("endDate");

    [BalanceProperty("contentAssetKey")]
    public string ContentAssetKey { get; } = properties.GetProperty<string>("contentAssetKey");

    [BalanceProperty("minLevel")]
    public int MinLevel { get; } = properties.GetProperty<int>("minLevel");

    public static AdventCalendarEventTriggerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendarEventTrigger"));
}
