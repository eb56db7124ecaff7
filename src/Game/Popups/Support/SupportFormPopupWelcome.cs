namespace Harborside.Game.Popups;

/// <summary>The support form on the title screen, where the player isn't known yet.</summary>
public sealed class SupportFormPopupWelcome : WelcomePopup
{
    public SupportFormPopupWelcome(PopupModalBackground modalBackground)
        : base(modalBackground)
    {
        this.In(SupportFormPopupBody.Window);
        Initialize();
    }

    public SupportFormPopupBody SupportFormPopupBody { get; } = new(user: null);

    public override string AnalyticsScreenName => "support_form";

    public override void Open()
    {
        SupportFormPopupBody.Show(Close);
        base.Open();
    }
}
