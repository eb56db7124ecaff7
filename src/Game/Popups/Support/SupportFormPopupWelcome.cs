namespace Harborside.Game.Popups;

/// <summary>The support form on the title screen, where nobody knows yet who the player is.</summary>
public sealed class SupportFormPopupWelcome : WelcomePopup
{
    public required SupportFormPopupBody SupportFormPopupBody { get; init; }

    public override string AnalyticsScreenName => "support_form";

    public static SupportFormPopupWelcome Create()
    {
        var body = SupportFormPopupBody.Create();
        return new SupportFormPopupWelcome { SupportFormPopupBody = body }.In(body.Window);
    }

    public override void Open()
    {
        SupportFormPopupBody.Show(Close);
        base.Open();
    }
}
