using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

public sealed class BackButtonHandlerViewGame(GameQuitter gameQuitter, PopupManager popupManager, PopupManagerView popupManagerView)
    : BackButtonHandlerViewBase, IGameView
{
    private PopupRequest? _question;

    public static int Order => 20;

    public static void Add(GameStage stage) =>
        stage.Screen.Add(new BackButtonHandlerViewGame(stage.Model.GameQuitter, stage.Game.PopupManager, stage.PopupManagerView))
            .Initialize(stage.Model.GameQuitter);

    protected override IBackButtonReceiver? GetTopReceiver() => popupManagerView.TopPopup;

    protected override bool TryLeaveMode()
    {
        if (HUDHint.TryClose())
            return true;
        if (IsometricGridView.TilesHidden)
            IsometricGridView.TilesHidden = false;
        else if (BuildingView.LevelIconsActive)
            BuildingView.ToggleLevelIcons(active: false);
        else
            return false;
        return true;
    }

    protected override void Open(GenericPopupRequest request)
    {
        _question = request;
        popupManager.RequestInActiveSequence(request);
    }

    protected override void OnCreated() => popupManager.PopupClosedEvent += OnPopupClosed;

    protected override void OnDestroyed()
    {
        popupManager.PopupClosedEvent -= OnPopupClosed;
        base.OnDestroyed();
    }

    // Escape and a click beside the question answer it too, or the next scene would ask again.
    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request == _question)
            gameQuitter.Deny();
    }
}
