using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class AdventCalendarEventHelpPopup() : BaseEventHelpPopup<AdventCalendarEventHelpPopupRequest>(Tone.Purple)
{
    public override string AnalyticsScreenName => "popup_advent_calendar_help";

    protected override void OnPopupOpen(AdventCalendarEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        var assets = request.AdventCalendarEvent.Assets!;
        Say(assets.Title, assets.Body, Localization.Key("doors_news_joke"), "suvi-laugh");
        Presentation.Button.Texts[0].LocalizedString = Localization.Key("doors_knock");
        Presentation.CountDown(null);
        SetSteps(
            new(assets.Panel01.PanelImage, assets.Panel01.FooterText),
            new(assets.Panel02.PanelImage, assets.Panel02.FooterText) { ShowArrow = true },
            HelpWindowInfoSettings.Reward(request.AdventCalendarEvent.HelpPopupBuilding, assets.Panel03));
    }

    protected override void OnGreenButtonClicked()
    {
        Request?.AdventCalendarEvent.OpenEventPopup();
        base.OnGreenButtonClicked();
    }
}
