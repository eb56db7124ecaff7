using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventHelpPopup() : BaseEventHelpPopup<PresentsEventHelpPopupRequest>(Tone.Blue)
{
    public override string AnalyticsScreenName => "presents_event_help";

    protected override void OnPopupOpen(PresentsEventHelpPopupRequest request)
    {
        base.OnPopupOpen(request);
        var assets = request.Assets;
        var (present, ticket) = (assets.PresentCurrencySprites.NamePlural!, assets.TicketCurrencySprites.NamePlural!);
        Say(assets.Title, Localization.Key("parcels_help_fact"), Localization.Key("parcels_joke"), "suvi-laugh");
        Presentation.CountDown(null);
        SetSteps(
            new(assets.PanelOne.PanelImage, Localization.Format(assets.PanelOne.FooterText, present, WheelOfFortune.LocalizedName)),
            new(assets.PanelTwo.PanelImage, Localization.Format(assets.PanelTwo.FooterText, present, ticket))
            {
                ShowArrow = true,
                GradientType = BannerGradientType.Default_Yellow,
            },
            new(assets.PanelThree.PanelImage, assets.PanelThree.FooterText) { ShowArrow = true, GradientType = BannerGradientType.Default_Purple });
    }
}
