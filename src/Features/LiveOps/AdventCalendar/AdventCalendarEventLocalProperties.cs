using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>What is behind the doors, and when a new day begins.</summary>
public sealed class AdventCalendarEventLocalProperties(IPropertyDictionary properties, BuildingPropertiesList buildings)
    : IPropertyGroup<AdventCalendarEventLocalProperties>
{
    /// <summary>The rewards of each week, in single pieces. The last bag is used again when there are more weeks.</summary>
    public IReadOnlyList<IReadOnlyList<Reward>> AllRewardBagProperties { get; } = properties.GetAllNestedPropertyDictionariesWithType(
        "adventCalendarRewardBag",
        bag => (IReadOnlyList<Reward>)
        [
            .. bag.GetPropertyList<Currency>("rewards").Select(currency => new Reward(currency)),
            .. bag.GetOptionalBuildingPropertiesList(buildings, "buildings").Select(building => new Reward(building)),
            .. bag.GetOptionalPropertyList<RoadType>("roads").Select(road => new Reward(road)),
        ]);

    /// <summary>In minutes after midnight.</summary>
    public int DayRefreshTimeOffset { get; } = properties.GetProperty<int>("dayRefreshTimeOffsetMinutes");

    /// <summary>What one should come for.</summary>
    public BuildingProperties HelpPopupBuilding { get; } = properties.GetBuildingProperties(buildings, "rewardBuildingToShow");

    public static AdventCalendarEventLocalProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendar"), properties.BuildingPropertiesList);
}

/// <summary>The calendar's dates. They come round every year.</summary>
public sealed class AdventCalendarEventTriggerProperties(IPropertyDictionary properties) : IPropertyGroup<AdventCalendarEventTriggerProperties>
{
    public DateTime StartDate { get; } = properties.GetProperty<DateTime>("startDate");

    public DateTime EndDate { get; } = properties.GetProperty<DateTime>("endDate");

    public string ContentAssetKey { get; } = properties.GetProperty<string>("contentAssetKey");

    public int MinLevel { get; } = properties.GetProperty<int>("minLevel");

    public static AdventCalendarEventTriggerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("adventCalendarEventTrigger"));
}
