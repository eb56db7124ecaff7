using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>The tree of an island's view. Everything that can be touched lies below the input, so that gestures find the camera.</summary>
public static class IslandViewTemplate
{
    private const float CameraDepth = -100;

    public static readonly Template<IslandView> Template = new(() =>
    {
        var stage = new SceneObject("Island") { IsStage = true };
        var camera = new SceneObject("Camera", stage).Add(new Camera { HalfHeight = IslandCameraOperatorView.MinZoom });
        camera.Transform.Position = new Vector3(0, 0, CameraDepth);
        var raycaster = camera.Object.Add(new Raycaster(camera));

        var input = stage.Add(new IslandInput { IslandRaycaster = raycaster });
        var land = new SceneObject("Land", stage);
        var sea = new SceneObject("Sea", stage);
        stage.Add(new BoxCollider { Area = new Rect(-50_000, -50_000, 100_000, 100_000) });
        return stage.Add(new IslandView
        {
            IslandInput = input,
            BackgroundLoader = land.Add(new BackgroundLoader()),
            Sea = sea.Add(new Sea()),
            RoadAgentManagerView = stage.Add(new RoadAgentManagerView()),
            WeatherManagerView = new SceneObject("Weather", stage).Add(new WeatherManagerView()),
            GridOverlay = GridOverlay.Create(new SceneObject("Tiles", stage)),
            GridColorManager = stage.Add(new GridColorManager()),
            GridView = new SceneObject("Grid", stage).Add(new IslandIsometricGridView()),
            ExpansionManagerView = stage.Add(new ExpansionManagerView()),
            BuildingBuilderView = stage.Add(new BuildingBuilderView()),
            RoadBuilderView = stage.Add(new RoadBuilderView()),
            IslandCinematicView = stage.Add(new IslandCinematicView()),
            OverlayManager = OverlayManager.Create(
                stage, InputHandlerFlags.IslandOverlayInteraction, InputHandlerFlags.IslandOverlayVisibility),
            CameraOperatorView = camera.Object.Add(new IslandCameraOperatorView { CameraToOperate = camera }),
        });
    });
}
