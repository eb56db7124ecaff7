using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The calendar's rewards are in the game's own data, so nothing comes with it.</summary>
public sealed class AdventCalendarLiveOpsEventProperties : IGameplayEventProperties;

/// <summary>The dates of a calendar. The game makes it by itself.</summary>
public sealed class AdventCalendarLiveOpsEvent : GameplayLiveOpsEvent<AdventCalendarLiveOpsEventProperties, AdventCalendarEventAssets>, ILiveOpsEventClass
{
    public AdventCalendarLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, string contentAssetKey)
        : base(settings, dependencies, new EventContent(contentAssetKey, ["adventCalendarEvent.needatleastone = property"]))
    {
    }

    public AdventCalendarLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.AdventCalendar;

    protected override AdventCalendarLiveOpsEventProperties ParseProperties(IPropertyDictionaryRoot root) => new();

    protected override AdventCalendarEventAssets ReadAssets(EventAssetReader reader) => new(reader);
}
