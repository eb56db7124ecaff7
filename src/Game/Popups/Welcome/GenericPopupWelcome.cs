namespace Harborside.Game.Popups;

/// <summary>The messages of the title screen.</summary>
public sealed class GenericPopupWelcome : WelcomePopup
{
    public required GenericPopupBody GenericPopupBody { get; init; }

    public override string AnalyticsScreenName => GenericPopupBody.AnalyticsScreenName;

    public static GenericPopupWelcome Create()
    {
        var body = GenericPopupBody.Create();
        return new GenericPopupWelcome { GenericPopupBody = body }.In(body.Window, body.OnCloseClicked);
    }

    public void Open(GenericPopupRequest request)
    {
        GenericPopupBody.Show(request, _ => Close(instant: false));
        Open();
    }
}
