using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>The parts of which the view of every island consists.</summary>
public sealed record IslandViewParts(
    IslandInput IslandInput, BackgroundLoader BackgroundLoader, Sea Sea, RoadAgentManagerView RoadAgentManagerView,
    WeatherManagerView WeatherManagerView, GridOverlay GridOverlay, IsometricGridView IsometricGridView, OverlayManager OverlayManager,
    IslandCameraOperatorView CameraOperatorView);

/// <summary>An island to be looked at: the land, the sea, and all that stands and moves on them.</summary>
public class BaseIslandView(IslandViewParts parts) : Component
{
    private Texture? _shorePicture;

    public BaseIsland Island { get; private set; } = null!;

    public IsometricGridView IsometricGridView => parts.IsometricGridView;

    public IslandCameraOperatorView CameraOperatorView => parts.CameraOperatorView;

    public WeatherManagerView WeatherManagerView => parts.WeatherManagerView;

    public OverlayManager OverlayManager => parts.OverlayManager;

    protected IslandInput IslandInput => parts.IslandInput;

    protected GridOverlay GridOverlay => parts.GridOverlay;

    /// <summary>Where a place of the island is seen, in the coordinates of a camera that shows the interface.</summary>
    public Vector2 ToInterface(Vector2 place, Camera interfaceCamera) =>
        interfaceCamera.ScreenToWorld(CameraOperatorView.CameraToOperate.WorldToScreen(new Vector3(place, 0)));

    /// <summary>Ends when the island can be shown.</summary>
    public IEnumerator LoadIslandRoutine() => parts.BackgroundLoader.LoadRoutine();

    public virtual void Initialize(BaseIsland island, IslandViewDependencies dependencies)
    {
        Island = island;
        IsometricGridView.Initialize(
            island, dependencies.InputFilters, IslandInput, OverlayManager, dependencies.GridTileViewDependencies);
        OverlayManager.Initialize(dependencies.InputDisableRequestHandler);
        OverlayManager.Camera = CameraOperatorView.CameraToOperate;
        IslandInput.Initialize(dependencies.InputDisableRequestHandler, dependencies.IslandInputLayerMask);
        parts.BackgroundLoader.Initialize(island.IslandSetup);
        var tiles = island.IslandSetup.Tiles;
        var shore = new ShoreMap(island.IslandSetup);
        _shorePicture = shore.Picture;
        parts.Sea.Initialize(
            shore.Picture, IslandWaters.BuildSurface(tiles), isIcy: tiles.SurfaceTypePercentages.ContainsKey(SurfaceType.Snow));
        parts.RoadAgentManagerView.Initialize(island.RoadAgentManager, IsometricGridView, OverlayManager);
        GridOverlay.Initialize(island.IsometricGrid.Size);
        CameraOperatorView.Initialize(
            dependencies.Timing, dependencies.InputDisableRequestHandler, island.CameraOperator, IslandInput,
            IsometricProjection.GetBounds(island.IsometricGrid.Size), IsometricGridView, (island as IExpansionIsland)?.ExpansionManager);
        WeatherManagerView.Initialize(island.WeatherManager, dependencies.Timing, CameraOperatorView.CameraToOperate);
        AddWildlife(island, shore, CameraOperatorView.CameraToOperate);
    }

    protected override void OnDestroyed() => _shorePicture?.Dispose();

    private void AddWildlife(BaseIsland island, ShoreMap shore, Camera camera)
    {
        var wildlife = new SceneObject("Wildlife", IsometricGridView.Object);
        wildlife.Add(new SailingBoats()).Initialize(island.IslandSetup.Tiles, shore);
        wildlife.Add(new Gulls()).Initialize(camera);
        wildlife.Add(new LeapingFish()).Initialize(camera, island.IsometricGrid);
        wildlife.Add(new Picnics()).Initialize(island);
    }
}
