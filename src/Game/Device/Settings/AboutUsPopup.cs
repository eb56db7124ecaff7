using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Says who makes the game, and links to the terms, the privacy policy and the website.</summary>
public sealed class AboutUsPopup : Popup<AboutUsPopupRequest>
{
    public AboutUsPopup()
    {
        var close = Build.Button("continue_message_simple").AtLeast(320);
        close.Clicked += OnCloseClicked;
        var links = Build.Row(
            Build.Near,
            Build.Link("welcome_terms", QVBGameConstants.TermsOfUseUrl),
            Build.Link("welcome_privacy", QVBGameConstants.PrivacyPolicyUrl),
            Build.Link("about_us_website", QVBGameConstants.CompanyWebsite));
        this.In(Build.PopupFrame(
            "about_us",
            Tone.Blue,
            Build.Column(
                Build.Near, Build.Picture(Resources.Pictures["ui-logo"], 420, 150), Build.Strong("about_us_text").Middle().Wrapped(), links.Centred()),
            Build.Row(Build.Near, close),
            width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "popup_about_us";

    protected override void OnPopupOpen(AboutUsPopupRequest request)
    {
    }
}
