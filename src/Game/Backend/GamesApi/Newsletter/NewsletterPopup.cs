using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

public sealed class NewsletterPopupRequest() : PopupRequest(PopupDismissableType.All);

internal sealed class NewsletterPopup : ToggleableInteractionPopup<NewsletterPopupRequest>, IPopupTemplate
{
    private const int LongestAddress = 100;

    private NewsletterManager _newsletter = null!;

    public required InputField EmailField { get; init; }

    public required QVBButton SendButton { get; init; }

    public override string AnalyticsScreenName => "popup_newsletter";

    public static Popup Create()
    {
        var (email, send) = (Build.Input("newsletter_hint", LongestAddress), Build.Button("newsletter_send", icon: "mail"));
        var window = Build.Window(
            "newsletter",
            Tone.Blue,
            Build.Column(Build.Near, Build.Body("newsletter_text").Middle().Wrapped(), email),
            send,
            width: Build.Narrow);
        var popup = new NewsletterPopup { CanvasGroup = window.Object.Add(new CanvasGroup()), EmailField = email, SendButton = send };
        email.Changed += _ => popup.ShowState();
        email.Submitted += _ => popup.Send();
        send.Clicked += popup.Send;
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _newsletter = stage.Game.Get<NewsletterManager>();
    }

    protected override void OnPopupOpen(NewsletterPopupRequest request)
    {
        base.OnPopupOpen(request);
        ShowState();
    }

    protected override void OnPopupClosed()
    {
        SpinnerManager.PopSpinnerRequest(this);
        base.OnPopupClosed();
    }

    private void ShowState() => SendButton.IsInteractable = NewsletterManager.IsValidEmail(EmailField.Text);

    private void Send()
    {
        if (!Interactable || !SendButton.IsInteractable)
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
