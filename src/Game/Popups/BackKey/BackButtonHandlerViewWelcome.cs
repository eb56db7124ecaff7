using Harborside.Game.Core;

namespace Harborside.Game.Popups;

public sealed class BackButtonHandlerViewWelcome : BackButtonHandlerViewBase
{
    private WelcomeScenePopupManagerView? _popupManagerView;

    public void Initialize(GameQuitter gameQuitter, WelcomeScenePopupManagerView popupManagerView)
    {
        _popupManagerView = popupManagerView;

        // Escape and a click beside the question count as an answer too. Otherwise the game scene would ask again.
        popupManagerView.GenericPopup.OpenCloseTweenerStoppedPlayingEvent += isClosing =>
        {
            if (isClosing)
                gameQuitter.Deny();
        };
        Initialize(gameQuitter);
    }

    protected override IBackButtonReceiver? GetTopReceiver() => _popupManagerView?.TopPopup;

    protected override void Open(GenericPopupRequest request) => _popupManagerView?.ShowGenericPopup(request);
}
