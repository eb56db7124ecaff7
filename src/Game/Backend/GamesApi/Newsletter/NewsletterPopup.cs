using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

public sealed class NewsletterPopupRequest() : PopupRequest(PopupDismissableType.All);

internal sealed class NewsletterPopup : ToggleableInteractionPopup<NewsletterPopupRequest>
{
    private const int MaxAddressLength = 100;

    private readonly NewsletterManager _newsletter;

    public NewsletterPopup(GameStage stage)
    {
        _newsletter = stage.Game.NewsletterManager;
        EmailField.Changed += _ => ShowState();
        EmailField.Submitted += _ => Send();
        SendButton.Clicked += Send;
        var window = Build.PopupFrame(
            "newsletter",
            Tone.Blue,
            Build.Column(Build.Near, Build.Body("newsletter_text").Middle().Wrapped(), EmailField),
            SendButton,
            width: Build.Narrow);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public InputField EmailField { get; } = Build.Input("newsletter_hint", MaxAddressLength);

    public QVBButton SendButton { get; } = Build.Button("newsletter_send", icon: "mail");

    public override string AnalyticsScreenName => "popup_newsletter";

    protected override void OnPopupOpen(NewsletterPopupRequest request)
    {
        base.OnPopupOpen(request);
        ShowState();
    }

    // Also removes the spinner if the session ends during the request, because no callback follows then.
    protected override void OnDisabled() => SpinnerManager.PopSpinnerRequest(this);

    private void ShowState() => SendButton.IsInteractable = NewsletterManager.IsValidEmail(EmailField.Text);

    private void Send()
    {
        if (!SendButton.IsInteractable)
            return;
        Interactable = false;
        SpinnerManager.PushSpinnerRequest(this);
        _newsletter.SubmitEmailAsync(EmailField.Text.Trim(), hasWorked =>
        {
            Interactable = true;
            SpinnerManager.PopSpinnerRequest(this);
            if (hasWorked)
                ClosePopup();
        });
    }
}
