using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>What the views of all kinds of islands have in common.</summary>
public abstract class BaseIslandView : Component
{
    public BaseIsland Island { get; private set; } = null!;

    public required IslandInput IslandInput { get; init; }

    public required OverlayManager OverlayManager { get; init; }

    public required BackgroundLoader BackgroundLoader { get; init; }

    public required Sea Sea { get; init; }

    public required RoadAgentManagerView RoadAgentManagerView { get; init; }

    public required WeatherManagerView WeatherManagerView { get; init; }

    public required GridOverlay GridOverlay { get; init; }

    public required IslandCameraOperatorView CameraOperatorView { get; init; }

    public IsometricGridView IsometricGridView { get; private set; } = null!;

    /// <summary>Ends when the island can be shown.</summary>
    public IEnumerator LoadIslandRoutine() => BackgroundLoader.LoadRoutine();

    /// <summary>To be called first; the grid view comes next.</summary>
    protected void Initialize(BaseIsland island) => Island = island;

    protected void Initialize(
        IExpansionManager<IExpansionBlock>? expansionManager, IsometricGridView isometricGridView, IslandViewDependencies dependencies)
    {
        IsometricGridView = isometricGridView;
        OverlayManager.Initialize(dependencies.InputDisableRequestHandler);
        OverlayManager.Camera = CameraOperatorView.CameraToOperate;
        IslandInput.Initialize(dependencies.InputDisableRequestHandler, dependencies.IslandInputLayerMask);
        BackgroundLoader.Initialize(Island.IslandSetup);
        Sea.Initialize($"ground-{Island.IslandSetup.Key}-shore", IslandWaters.BuildSurface(Island.IslandSetup.Tiles));
        RoadAgentManagerView.Initialize(Island.RoadAgentManager, isometricGridView, OverlayManager);
        GridOverlay.Initialize(Island.IsometricGrid.Size);
        CameraOperatorView.Initialize(
            dependencies.Timing, dependencies.InputDisableRequestHandler, Island.CameraOperator, IslandInput,
            IsometricProjection.GetBounds(Island.IsometricGrid.Size), isometricGridView, expansionManager);
        WeatherManagerView.Initialize(Island.WeatherManager, dependencies.Timing, CameraOperatorView.CameraToOperate);
    }
}
