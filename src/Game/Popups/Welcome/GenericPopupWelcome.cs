namespace Harborside.Game.Popups;

/// <summary>Shows messages on the title screen.</summary>
public sealed class GenericPopupWelcome : WelcomePopup
{
    public GenericPopupWelcome(PopupModalBackground modalBackground)
        : base(modalBackground)
    {
        this.In(GenericPopupBody.Window, GenericPopupBody.OnCloseClicked);
        Initialize();
    }

    public GenericPopupBody GenericPopupBody { get; } = new();

    public override string AnalyticsScreenName => GenericPopupBody.AnalyticsScreenName;

    public void Open(GenericPopupRequest request)
    {
        GenericPopupBody.Show(request, _ => Close(instant: false));
        Open();
    }
}
