using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Empty, because the rewards of the calendar are in the game data and not in the event.</summary>
public sealed class AdventCalendarLiveOpsEventProperties : IGameplayEventProperties;

/// <summary>The schedule of the advent calendar. <see cref="AdventCalendarEventTrigger"/> creates it, not a server.</summary>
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
