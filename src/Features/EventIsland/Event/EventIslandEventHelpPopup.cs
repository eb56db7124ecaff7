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

/// <summary>Explains the event island. The green button opens it.</summary>
public sealed class EventIslandEventHelpPopup() : BaseEventHelpPopup<EventIslandEventHelpPopupRequest>(Tone.Purple)
{
    public override string AnalyticsScreenName => "event_island_event_help";

    protected override void OnPopupOpen(EventIslandEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        var islandEvent = request.EventIslandEvent;
        var assets = islandEvent.Assets!;

        // The popup may have waited until the player visits a friend, and mustn't force them to leave.
        Presentation.CloseButton.Object.IsActive = true;
        Say(assets.Title, Localization.Key("event_island_help"), Localization.EmptyLocalizedString, "Dot");
        Presentation.CountDown(islandEvent.EndTime);
        Presentation.Button.Texts[0].LocalizedString = Localization.Key(islandEvent.IsOnIsland ? "got_it" : "event_island_go_ashore");
        var currency = CurrencySpriteAssetCollection.GetAsset(CurrencyType.EventIsland_Currency1).GetLocalization(isPlural: true);
        SetSteps(
            new(assets.Panel01.PanelImage, Localization.Format(assets.Panel01.FooterText, currency)) { GradientType = BannerGradientType.Default_Yellow },
            new(assets.Panel02.PanelImage, assets.Panel02.FooterText) { ShowArrow = true },
            HelpWindowInfoSettings.Reward(islandEvent.Properties.HelpPanelRewardBuilding, assets.Panel03));
    }

    protected override void OnGreenButtonClicked()
    {
        if (Request is { EventIslandEvent: { CurrentState: GameplayEventState.Enabled } running })
            running.OpenEventIsland();
        base.OnGreenButtonClicked();
    }
}
