using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Asks for the form in which the player writes to us. What is written isn't lost by a tap beside it.</summary>
public sealed class SupportFormPopupRequest() : PopupRequest(PopupDismissableType.None);

public sealed class SupportFormPopupGame : Popup<SupportFormPopupRequest>
{
    public SupportFormPopupGame(GameStage stage)
    {
        SupportFormPopupBody = new SupportFormPopupBody(stage.Model.Device.User);
        this.In(SupportFormPopupBody.Window);
    }

    public SupportFormPopupBody SupportFormPopupBody { get; }

    public override string AnalyticsScreenName => "support_form";

    protected override void OnPopupOpen(SupportFormPopupRequest request) => SupportFormPopupBody.Show(ClosePopup);
}
