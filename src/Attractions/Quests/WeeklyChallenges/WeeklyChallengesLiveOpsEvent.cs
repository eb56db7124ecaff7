using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>The dates of a week of challenges.</summary>
public sealed class WeeklyChallengesLiveOpsEvent : GameplayLiveOpsEvent<WeeklyChallengesEventProperties, WeeklyChallengesEventAssets>, IServerEvent
{
    public WeeklyChallengesLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    private WeeklyChallengesLiveOpsEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, string contentAssetKey, IReadOnlyList<string> eventProperties)
        : base(settings, dependencies, contentAssetKey, eventProperties)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.WeeklyChallenges;

    public static string ServerName => "WeeklyChallengesEvent";

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue<string>("content_asset_key", out var key) && json.TryGetList("properties", out IReadOnlyList<string>? properties)
            ? new WeeklyChallengesLiveOpsEvent(settings, dependencies, key, properties)
            : null;

    protected override WeeklyChallengesEventProperties ParseProperties(IPropertyDictionaryRoot root) =>
        new(root, Dependencies.BuildingPropertiesList);

    protected override WeeklyChallengesEventAssets ReadAssets(EventAssetReader reader) => new(reader);

    protected override bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = Assets == null
            ? null
            : new WeeklyChallengesEventHelpPopupRequest(
                BaseEventHelpPopupRequest.ContentType.Announcement, Assets, Properties!, closeCallback);
        return true;
    }
}
