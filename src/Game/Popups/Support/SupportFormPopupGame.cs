using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Opens the support form. A click beside it doesn't close it, so that the player's text isn't lost.</summary>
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
