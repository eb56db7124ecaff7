using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>The tree of an island's view. Everything that can be touched lies below the input, so that gestures find the camera.</summary>
public static class IslandViewTemplate
{
    private const float CameraDepth = -100;

    /// <summary>For the islands on which the player builds.</summary>
    public static readonly Template<BaseIslandView> Town = new(() =>
    {
        var (stage, parts) = CreateStage();
        return stage.Add<BaseIslandView>(new IslandView(parts)
        {
            GridColorManager = stage.Add(new GridColorManager()),
            ExpansionManagerView = stage.Add(new ExpansionManagerView()),
            BuildingBuilderView = stage.Add(new BuildingBuilderView()),
            RoadBuilderView = stage.Add(new RoadBuilderView()),
            IslandCinematicView = stage.Add(new IslandCinematicView()),
        });
    });

    /// <summary>For those of others.</summary>
    public static readonly Template<BaseIslandView> Sight = new(() =>
    {
        var (stage, parts) = CreateStage();
        return stage.Add(new BaseIslandView(parts));
    });

    private static (SceneObject Stage, IslandViewParts Parts) CreateStage()
    {
        var stage = new SceneObject("Island") { IsStage = true };
        var camera = new SceneObject("Camera", stage).Add(new Camera { HalfHeight = IslandCameraOperatorView.MinZoom });
        camera.Transform.Position = new Vector3(0, 0, CameraDepth);
        var raycaster = camera.Object.Add(new Raycaster(camera));

        var input = stage.Add(new IslandInput { IslandRaycaster = raycaster });
        var land = new SceneObject("Land", stage);
        var sea = new SceneObject("Sea", stage);
        stage.Add(new BoxCollider { Area = new Rect(-50_000, -50_000, 100_000, 100_000) });
        return (stage, new IslandViewParts(
            input,
            land.Add(new BackgroundLoader()),
            sea.Add(new Sea()),
            stage.Add(new RoadAgentManagerView()),
            new SceneObject("Weather", stage).Add(new WeatherManagerView()),
            GridOverlay.Create(new SceneObject("Tiles", stage)),
            new SceneObject("Grid", stage).Add(new IsometricGridView()),
            OverlayManager.Create(stage, InputHandlerFlags.IslandOverlayInteraction, InputHandlerFlags.IslandOverlayVisibility),
            camera.Object.Add(new IslandCameraOperatorView { CameraToOperate = camera })));
    }
}
