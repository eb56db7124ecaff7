using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>An island opens: a horn sounds, paper flies over the port, its ship leaves, and the player is asked to come along.</summary>
public sealed class IslandFeast : Component, IGameView
{
    private const float FlightDuration = 0.8f, Zoom = 420, TimeToLookAtPort = 4.2f;

    private readonly GameStage _stage;
    private readonly WorldMapView _map;
    private readonly Core.Game _game;

    private IslandFeast(GameStage stage, WorldMapView map)
    {
        (_stage, _map, _game) = (stage, map, stage.Game);
        var islands = _game.IslandsManager;
        Listen<Action<IslandId>>(_ => Celebrate(), on => islands.IslandUnlockedEvent += on, on => islands.IslandUnlockedEvent -= on);
        stage.World.Add(this);

        // It opened while the player was away.
        Celebrate();
    }

    public static int Order => 116;

    private Island? Opened =>
        _game.IslandsManager.GetIsland(_game.IslandsManager.LastUnlockedIsland) is { HasBeenOpened: false } island ? island : null;

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView is { } map)
            _ = new IslandFeast(stage, map);
    }

    private void Celebrate()
    {
        if (Opened is { } island)
            StartRoutine(CelebrateRoutine(island));
    }

    private IEnumerator CelebrateRoutine(Island island)
    {
        do
            yield return null;
        while (_game.PopupManager.IsShowingPopup || _game.TutorialIntermediary.HasActiveTutorial || _stage.IslandsManagerView.IsLoading
            || _map.IsShowingNewIslands);
        if (island.HasBeenOpened)
            yield break;

        AudioManager.PlayClip(Clip.FogHorn);
        if (_stage.IslandsManagerView.CurrentIslandView is { } view && FindPort(view, island.IslandId) is { } port)
        {
            var (grid, area) = (view.IsometricGridView, port.GridObject.Area);
            view.CameraOperatorView.ScrollAndZoom(null, grid.GridPointToWorldPosition(area.Center), null, Zoom, FlightDuration);
            yield return new WaitSeconds(FlightDuration);
            if (!grid.Exists())
                yield break;
            BuildingParticles.PlayOnce(TownEffects.NewLand, grid.Object, area);
            port.VehicleView.Leave();
            yield return new WaitSeconds(TimeToLookAtPort);
        }

        // He may have found the way by himself.
        if (island.HasBeenOpened || _game.PopupManager.IsPopupRequested<IslandPopupRequest>())
            yield break;
        if (_map.IsVisible)
            _game.WorldMap.SelectIsland(island.IslandId);
        else
            _game.PopupManager.RequestSinglePopup(new IslandPopupRequest(island.IslandId));
    }

    private static PortalBuildingView? FindPort(BaseIslandView view, IslandId to) =>
        view.Object.GetInChildren<PortalBuildingView>().FirstOrDefault(port => ((PortalBuilding)port.GridObject).UnlocksIslandId == to);
}
