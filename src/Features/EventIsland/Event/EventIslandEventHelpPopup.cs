using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>Explains the event island.</summary>
public sealed class EventIslandEventHelpPopupRequest(
    BaseEventHelpPopupRequest.ContentType content, EventIslandEvent islandEvent, Action? closeCallback)
    : BaseEventHelpPopupRequest(content, closeCallback)
{
    public EventIslandEvent EventIslandEvent => islandEvent;

    /// <summary>The asset pack may have been removed while the request was waiting.</summary>
    public override bool IsValid => islandEvent.Assets != null;
}

/// <summary>Explains the event island, and opens it when the player closes the popup.</summary>
public sealed class EventIslandEventHelpPopup() : BaseEventHelpPopup<EventIslandEventHelpPopupRequest>(Tone.Purple)
{
    private EventIslandEvent? _event;

    public override string AnalyticsScreenName => "event_island_event_help";

    protected override void OnPopupOpen(EventIslandEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        _event = request.EventIslandEvent;
        var assets = _event.Assets!;
        Presentation.Say(assets.Title, Localization.Key("event_island_help"), Localization.EmptyLocalizedString, "Dot");
        Presentation.CountDown(_event.EndTime);
        Presentation.Button.Texts[0].LocalizedString = Localization.Key(_event.IsOnIsland ? "got_it" : "event_island_go_ashore");
        var currency = CurrencySpriteAssetCollection.GetAsset(CurrencyType.EventIsland_Currency1).GetLocalization(isPlural: true);
        SetSteps(
            new(assets.Panel01.PanelImage, Localization.Format(assets.Panel01.FooterText, currency)) { GradientType = BannerGradientType.Default_Yellow },
            new(assets.Panel02.PanelImage, assets.Panel02.FooterText) { ShowArrow = true },
            HelpWindowInfoSettings.Reward(_event.Properties.HelpPanelRewardBuilding, assets.Panel03));
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        if (_event is { CurrentState: GameplayEventState.Enabled } running)
            running.OpenEventIsland();
        _event = null;
    }
}
