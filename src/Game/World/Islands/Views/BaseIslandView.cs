using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>
/// Shows an island: land, sea, and everything that stands and moves on them. All objects that can be clicked are below the object with the
/// <see cref="IslandInput"/>, so that unhandled gestures move the camera.
/// </summary>
public class BaseIslandView : Component
{
    private const float CameraDepth = -100;

    private readonly BackgroundLoader _land;
    private readonly ShoreMap _shore;

    public BaseIslandView(SceneObject parent, BaseIsland island, IslandViewDependencies dependencies)
    {
        Island = island;
        var stage = new SceneObject("Island", parent) { IsRenderRoot = true };
        stage.Add(this);
        var camera = new SceneObject("Camera", stage).Add(new Camera { HalfHeight = IslandCameraOperatorView.MinZoom });
        camera.Transform.Position = new Vector3(0, 0, CameraDepth);
        IslandInput = stage.Add(new IslandInput(
            camera.Object.Add(new Raycaster(camera)), dependencies.InputDisableRequestHandler, dependencies.IslandInputLayerMask));
        _land = new BackgroundLoader(stage, island.IslandSetup, camera);
        stage.Add(new BoxCollider { Area = new Rect(-50_000, -50_000, 100_000, 100_000) });
        var tiles = island.IslandSetup.Tiles;
        _shore = new ShoreMap(island.IslandSetup);
        new SceneObject("Sea", stage).Add(new Sea()).Initialize(
            _shore.Picture, IslandWaters.BuildSurface(tiles.Size, _shore), isIcy: tiles.SurfaceTypePercentages.ContainsKey(SurfaceType.Snow));
        WeatherManagerView = new WeatherManagerView(new SceneObject("Weather", stage), island.WeatherManager, dependencies.Timing, camera);
        var grid = new SceneObject("Grid", stage);
        OverlayManager = new OverlayManager(
            stage, InputHandlerFlags.IslandOverlayInteraction, InputHandlerFlags.IslandOverlayVisibility, dependencies.InputDisableRequestHandler)
        {
            Camera = camera,
            HUD = dependencies.HUDRegionUpdater,
        };
        IsometricGridView = new IsometricGridView(
            grid, island, dependencies.InputFilters, IslandInput, OverlayManager, dependencies.GridTileViewDependencies);
        RoadAgentManagerView = stage.Add(new RoadAgentManagerView(island.RoadAgentManager, IsometricGridView, OverlayManager));
        CameraOperatorView = camera.Object.Add(new IslandCameraOperatorView(
            camera, dependencies.Timing, dependencies.InputDisableRequestHandler, island.CameraOperator, IslandInput,
            island.IslandSetup.IslandBounds, IsometricGridView, (island as IExpansionIsland)?.ExpansionManager,
            ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(island, out var start) ? start : null));
        new SceneObject("Lamps", stage).Add(new LampLight(camera, WeatherManagerView, IsometricGridView));
        AddWildlife(grid, island, _shore, camera);
    }

    public BaseIsland Island { get; }

    public IsometricGridView IsometricGridView { get; }

    public IslandCameraOperatorView CameraOperatorView { get; }

    public WeatherManagerView WeatherManagerView { get; }

    public OverlayManager OverlayManager { get; }

    public RoadAgentManagerView RoadAgentManagerView { get; }

    public IslandInput IslandInput { get; }

    /// <summary>Converts a position on the island to the coordinates of a camera that shows the interface.</summary>
    public Vector2 ToInterface(Vector2 place, Camera interfaceCamera) =>
        interfaceCamera.ScreenToWorld(CameraOperatorView.CameraToOperate.WorldToScreen(new Vector3(place, 0)));

    /// <summary>Ends when the island can be shown.</summary>
    public IEnumerator LoadIslandRoutine() => _land.LoadRoutine();

    protected override void OnDestroyed() => _shore.Picture.Dispose();

    private static void AddWildlife(SceneObject grid, BaseIsland island, ShoreMap shore, Camera camera)
    {
        var wildlife = new SceneObject("Wildlife", grid);
        wildlife.Add(new SailingBoats()).Initialize(island.IslandSetup.Tiles, shore);
        _ = new Gulls(wildlife, camera);
        _ = new LeapingFish(wildlife, camera, island.IsometricGrid);
    }
}
