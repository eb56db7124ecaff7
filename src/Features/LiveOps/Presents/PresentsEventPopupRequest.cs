using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventPopupRequest(PresentsEvent presentsEvent)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public PresentsEvent PresentsEvent => presentsEvent;

    public override bool IsValid => presentsEvent.CurrentState is GameplayEventState.Enabled or GameplayEventState.Expired;
}

/// <summary>Explains the event, or announces it.</summary>
public sealed class PresentsEventHelpPopupRequest(
    BaseEventHelpPopupRequest.ContentType content, PresentsLiveOpsEvent liveOpsEvent, Action? closeCallback)
    : BaseEventHelpPopupRequest(content, closeCallback)
{
    public PresentsEventAssets Assets { get; } = liveOpsEvent.Assets!;

    /// <summary>The asset pack may have been loaded in another language while the request was waiting.</summary>
    public override bool IsValid => Assets == liveOpsEvent.Assets;
}

/// <summary>Announces the event with one picture, without explaining it.</summary>
public sealed class PresentsEventAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback);

public sealed class PresentsEventAnnouncementPopup(GameStage stage) : AnnouncementPopup<PresentsEventAnnouncementPopupRequest>(stage.Game)
{
    public override string AnalyticsScreenName => "presents_event_announcement";
}
