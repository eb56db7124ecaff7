using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of the advent calendar: the rewards, and the time at which a new day begins.</summary>
public sealed class AdventCalendarEventLocalProperties(IPropertyDictionary properties, BuildingPropertiesList buildings)
    : IPropertyGroup<AdventCalendarEventLocalProperties>
{
    /// <summary>The rewards in bags, which are used up one after the other. The last bag is used again if more are needed.</summary>
    public IReadOnlyList<IReadOnlyList<Reward>> AllRewardBagProperties { get; } = properties.GetAllNestedPropertyDictionariesWithType(
        "adventCalendarRewardBag",
        bag => (IReadOnlyList<Reward>)
        [
            .. bag.GetPropertyList<Currency>("rewards").Select(currency => new Reward(currency)),
            .. bag.GetOptionalBuildingPropertiesList(buildings, "buildings").Select(building => new Reward(building)),
            .. bag.GetOptionalPropertyList<RoadType>("roads").Select(road => new Reward(road)),
        ]);

    /// <summary>When a new day begins, in minutes after midnight.</summary>
    public int DayRefreshTimeOffset { get; } = properties.GetProperty<int>("dayRefreshTimeOffsetMinutes");

    /// <summary>The building that the help popup shows as the main reward.</summary>
    public BuildingProperties HelpPopupBuilding { get; } = properties.GetBuildingProperties(buildings, "rewardBuildingToShow");

    public static AdventCalendarEventLocalProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendar"), properties.BuildingPropertiesList);
}

/// <summary>Game data that says when the advent calendar runs. The dates repeat every year.</summary>
public sealed class AdventCalendarEventTriggerProperties(IPropertyDictionary properties) : IPropertyGroup<AdventCalendarEventTriggerProperties>
{
    public DateTime StartDate { get; } = properties.GetProperty<DateTime>("startDate");

    public DateTime EndDate { get; } = properties.GetProperty<DateTime>("endDate");

    public string ContentAssetKey { get; } = properties.GetProperty<string>("contentAssetKey");

    public int MinLevel { get; } = properties.GetProperty<int>("minLevel");

    public static AdventCalendarEventTriggerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendarEventTrigger"));
}
