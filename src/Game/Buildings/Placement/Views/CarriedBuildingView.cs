using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Puts into the player's hand what he has taken along to another island, to new land or a new street, as soon as he sees it.</summary>
public sealed class CarriedBuildingView : Component, IGameView
{
    private readonly GameStage _stage;

    // Where the building is to stand, while the street to it is drawn.
    private SceneObject? _place;

    private CarriedBuildingView(GameStage stage) => _stage = stage;

    public static int Order => 117;

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView != null)
            stage.World.Add(new CarriedBuildingView(stage));
    }

    protected override void OnUpdate()
    {
        var (islands, view) = (_stage.Game.IslandsManager, _stage.IslandsManagerView);
        MarkPlace(_stage.Game.PopupManager.IsShowingPopup ? islands.CarriedBuilding?.Place : null, view.CurrentIslandView);
        if (islands.CarriedBuilding is not { } carried || islands.CurrentIsland == null || view.IsLoading || _stage.Game.PopupManager.IsShowingPopup
            || (view.CurrentIslandView as IslandView)?.IslandCinematicView.IsShowingCinematic == true)
            return;
        islands.CarriedBuilding = null;
        var building = carried.Request;

        // Whoever has changed his mind on the way isn't told again that it can't stand here.
        if (carried.Land is not { Unlocked: false } && islands.CurrentIsland is Island island
            && island.IsometricGrid.HasSurfaceType(building.BuildingProperties.SurfaceType))
            BuildingPlacement.Start(_stage.Game.PopupManager, islands, building);
    }

    private void MarkPlace(GridArea? place, BaseIslandView? island)
    {
        if (place.HasValue == _place.Exists())
            return;
        _place?.Destroy();
        _place = null;
        if (place is not { } area || island == null)
            return;
        _place = new SceneObject("Place", island.Object);
        _place.Transform.WorldPosition = new Vector3(island.IsometricGridView.GridIndexToWorldPosition(area.Index), 0);
        new PlacingTiles(_place).Show(area, static _ => true);
    }
}
