using Harborside.Game.Core;

namespace Harborside.Game.Popups;

public sealed class BackButtonHandlerViewGame : BackButtonHandlerViewBase
{
    private PopupManagerView _popupManagerView = null!;

    public void Initialize(GameQuitter gameQuitter, PopupManagerView popupManagerView)
    {
        _popupManagerView = popupManagerView;
        Initialize(gameQuitter);
    }

    protected override IBackButtonReceiver? GetTopReceiver() => _popupManagerView.TopPopup;

    protected override void Open(GenericPopupRequest request) => _popupManagerView.PopupManager?.RequestInActiveSequence(request);
}
