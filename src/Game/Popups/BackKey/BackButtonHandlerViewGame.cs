using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

public sealed class BackButtonHandlerViewGame(GameStage stage) : BackButtonHandlerViewBase, IGameView
{
    private PopupRequest? _question;

    public static int Order => 20;

    public static void Add(GameStage stage) =>
        stage.Screen.Add(new BackButtonHandlerViewGame(stage)).Initialize(stage.Model.GameQuitter);

    protected override IBackButtonReceiver? GetTopReceiver() => stage.PopupManagerView.TopPopup;

    // While clouds cover the change of islands, Escape does nothing.
    protected override bool TryLeaveMode() =>
        HUDHint.TryClose() || CinematicEffect.Instance is { IsShowing: true } || TryEndTool() || HomeButtonMarker.TryClick(stage.Screen);

    protected override void Open(GenericPopupRequest request)
    {
        _question = request;
        stage.Game.PopupManager.RequestInActiveSequence(request);
    }

    protected override void OnCreated()
    {
        var popups = stage.Game.PopupManager;
        Listen(OnPopupClosed, on => popups.PopupClosedEvent += on, on => popups.PopupClosedEvent -= on);
    }

    // Escape and a click beside the question count as an answer too. Otherwise the next scene would ask again.
    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request == _question)
            stage.Model.GameQuitter.Deny();
    }

    private bool TryEndTool()
    {
        if (stage.WorldMapView is { IsVisible: true })
            return false;
        if (IsometricGridView.TilesHidden)
            IsometricGridView.TilesHidden = false;
        else if (BuildingView.LevelIconsActive)
            BuildingView.ToggleLevelIcons(active: false);
        else
            return false;
        return true;
    }
}
