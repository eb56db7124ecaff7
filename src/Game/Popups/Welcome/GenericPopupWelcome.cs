namespace Harborside.Game.Popups;

/// <summary>The messages of the title screen.</summary>
public sealed class GenericPopupWelcome : WelcomePopup
{
    public GenericPopupWelcome() => this.In(GenericPopupBody.Window, GenericPopupBody.OnCloseClicked);

    public GenericPopupBody GenericPopupBody { get; } = new();

    public override string AnalyticsScreenName => GenericPopupBody.AnalyticsScreenName;

    public void Open(GenericPopupRequest request)
    {
        GenericPopupBody.Show(request, _ => Close(instant: false));
        Open();
    }
}
