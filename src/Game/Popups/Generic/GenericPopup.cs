using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Messages and questions that need no popup of their own.</summary>
public sealed class GenericPopup : Popup<GenericPopupRequest>, IPopupTemplate
{
    private PopupManager? _popupManager;

    public required GenericPopupBody GenericPopupBody { get; init; }

    public override string AnalyticsScreenName => GenericPopupBody.AnalyticsScreenName;

    public static Popup Create()
    {
        var body = GenericPopupBody.Create();
        return new GenericPopup { GenericPopupBody = body }.In(body.Window, body.OnCloseClicked);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _popupManager = stage.Game.PopupManager;
    }

    protected override void OnPopupOpen(GenericPopupRequest request) => GenericPopupBody.Show(request, CloseAnswered);

    private void CloseAnswered(GenericPopupRequest request)
    {
        // The action of a button may have closed it already.
        if (_popupManager?.IsPopupRequested(request) != true)
            return;
        AudioManager.PlayClip(Clip.PopupClose);
        _popupManager.ClosePopup(request, instant: false);
    }
}
