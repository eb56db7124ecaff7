using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The schedule of the weekly challenges.</summary>
public sealed class WeeklyChallengesLiveOpsEvent : GameplayLiveOpsEvent<WeeklyChallengesEventProperties, WeeklyChallengesEventAssets>, IServerEvent
{
    public WeeklyChallengesLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    private WeeklyChallengesLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies, content)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.WeeklyChallenges;

    public static string ServerName => "WeeklyChallengesEvent";

    /// <summary>Text that says how many laps are needed, and until when.</summary>
    public ILocalizedString TaskText => Localization.Format(
        Localization.Key("laps_fact"), Localization.Integer(Properties!.Target), Localization.ShortDate(EndDateTime.ToLocalTime()),
        Localization.TimeOfDay(EndDateTime.ToLocalTime()));

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        EventContent.Read(json) is { } content ? new WeeklyChallengesLiveOpsEvent(settings, dependencies, content) : null;

    protected override WeeklyChallengesEventProperties ParseProperties(IPropertyDictionaryRoot root) =>
        new(root, Dependencies.BuildingPropertiesList);

    protected override WeeklyChallengesEventAssets ReadAssets(EventAssetReader reader) => new(reader);

    protected override bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = Assets == null
            ? null
            : new WeeklyChallengesEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Announcement, this, closeCallback);
        return true;
    }
}
