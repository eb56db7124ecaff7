using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows messages and questions that don't need their own popup.</summary>
public sealed class GenericPopup : Popup<GenericPopupRequest>
{
    private readonly PopupManager _popupManager;

    public GenericPopup(GameStage stage)
    {
        _popupManager = stage.Game.PopupManager;
        this.In(GenericPopupBody.Window, GenericPopupBody.OnCloseClicked);
    }

    public GenericPopupBody GenericPopupBody { get; } = new();

    public override string AnalyticsScreenName => GenericPopupBody.AnalyticsScreenName;

    protected override Button? EscapeButton => Request?.RightButton is { IsCancel: true } ? GenericPopupBody.RightButton.Button : base.EscapeButton;

    protected override void OnPopupOpen(GenericPopupRequest request) => GenericPopupBody.Show(request, CloseAnswered);

    private void CloseAnswered(GenericPopupRequest request)
    {
        // The action of a button may have closed it already.
        if (!_popupManager.IsPopupRequested(request))
            return;
        AudioManager.PlayClip(Clip.PopupClose);
        _popupManager.ClosePopup(request, instant: false);
    }
}
