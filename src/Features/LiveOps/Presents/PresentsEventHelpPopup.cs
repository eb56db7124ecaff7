using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventHelpPopup(GameStage stage) : BaseEventHelpPopup<PresentsEventHelpPopupRequest>(Tone.Blue)
{
    public override string AnalyticsScreenName => "presents_event_help";

    protected override void OnPopupOpen(PresentsEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        var assets = request.Assets;
        var (present, ticket) = (assets.PresentCurrencySprites.NamePlural!, assets.TicketCurrencySprites.NamePlural!);
        Presentation.Say(assets.Title, Localization.Key("parcels_help_fact"), Localization.Key("parcels_joke"), "suvi-laugh");
        Presentation.CountDown(null);
        SetStep(0, assets.PanelOne.PanelImage, Localization.Format(assets.PanelOne.FooterText, present, Localization.Literal("Fortune Spinner")));
        SetStep(1, assets.PanelTwo.PanelImage, Localization.Format(assets.PanelTwo.FooterText, present, ticket), BannerGradientType.Default_Yellow);
        SetStep(2, assets.PanelThree.PanelImage, assets.PanelThree.FooterText, BannerGradientType.Default_Purple);
    }

    protected override void OnGreenButtonClicked()
    {
        stage.Game.PresentsEventManager.CurrentEvent?.OpenEventPopup();
        base.OnGreenButtonClicked();
    }
}
