using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Asks for the form in which the player writes to us. What is written isn't lost by a tap beside it.</summary>
public sealed class SupportFormPopupRequest() : PopupRequest(PopupDismissableType.None);

public sealed class SupportFormPopupGame : Popup<SupportFormPopupRequest>, IPopupTemplate
{
    public required SupportFormPopupBody SupportFormPopupBody { get; init; }

    public override string AnalyticsScreenName => "support_form";

    public static Popup Create()
    {
        var body = SupportFormPopupBody.Create();
        return new SupportFormPopupGame { SupportFormPopupBody = body }.In(body.Window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        SupportFormPopupBody.Initialize(stage.Model.Device.User);
    }

    protected override void OnPopupOpen(SupportFormPopupRequest request) => SupportFormPopupBody.Show(ClosePopup);
}
