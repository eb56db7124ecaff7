using Harborside.Game.Core;

namespace Harborside.Game.Popups;

public sealed class BackButtonHandlerViewGame(PopupManager popupManager, PopupManagerView popupManagerView) : BackButtonHandlerViewBase, IGameView
{
    public static int Order => 20;

    public static void Add(GameStage stage) =>
        stage.Screen.Add(new BackButtonHandlerViewGame(stage.Game.PopupManager, stage.PopupManagerView)).Initialize(stage.Model.GameQuitter);

    protected override IBackButtonReceiver? GetTopReceiver() => popupManagerView.TopPopup;

    protected override void Open(GenericPopupRequest request) => popupManager.RequestInActiveSequence(request);
}
