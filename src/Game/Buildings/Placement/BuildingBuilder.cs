using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Lets the player place and move the buildings of one island. It shows a preview in the nearest free place; when the player confirms the
/// position, the island takes the price and places the building.
/// </summary>
public sealed class BuildingBuilder(IBuildingBuilderIsland island, FeatureFlagProperties featureFlagProperties)
{
    /// <summary>Raised with the preview, and with whether the camera should move there.</summary>
    public event Action<BuildingPreview, bool>? StartBuildingEvent;

    /// <summary>Raised when placing or moving has ended, with or without success.</summary>
    public event Action<BuildingPreview>? StopBuildingEvent;

    /// <summary>Raised just before the player pays this price for a building.</summary>
    public event Action<IBuildingProperties, Currency>? PayingEvent;

    public event Action<IBuilding>? FinishBuildingEvent;

    /// <summary>The building that the player is placing or moving, or null.</summary>
    public BuildingPreview? CurrentPreview { get; private set; }

    /// <summary>The request for the building that is being placed. When the player places several, each has its own.</summary>
    public BuildingBuilderRequest? CurrentRequest { get; private set; }

    public BuilderMode Mode => CurrentRequest switch
    {
        null => BuilderMode.Idle,
        MoveBuildingBuilderRequest => BuilderMode.Moving,
        _ => BuilderMode.Building,
    };

    /// <inheritdoc cref="BuildingBuilderRequest.AmountRemaining"/>
    public int? AmountRemaining => CurrentRequest?.AmountRemaining;

    /// <param name="hintIndex">The preferred position. If it is invalid, the search starts in the middle of the island.</param>
    public void StartBuilding(BuildingBuilderRequest request, GridIndex hintIndex, bool moveCameraToTarget)
    {
        if (Mode is BuilderMode.Idle)
            PreviewNear(hintIndex, request, moveCameraToTarget);
    }

    public void StartMoving(MoveBuildingBuilderRequest request, bool moveCameraToTarget)
    {
        if (Mode is not BuilderMode.Idle)
            return;
        Preview(request, request.Building, request.Building.Area, request.Building.IsFlipped, moveCameraToTarget);
    }

    public void FlipPreviewBuilding() => CurrentPreview?.Flip(!CurrentPreview.IsFlipped);

    public void CancelProcess()
    {
        if (CurrentPreview is not { } preview)
            return;
        (CurrentRequest, CurrentPreview) = (null, null);
        StopBuildingEvent?.Invoke(preview);
    }

    /// <summary>Builds the previewed building. If that fails, the player can continue to look for a position.</summary>
    /// <param name="callback">Receives the building, or null if none was placed.</param>
    public void FinishProcess(Action<IBuilding?>? callback = null)
    {
        if (CurrentRequest is not { } request || CurrentPreview is not { CanPlace: true } preview)
        {
            callback?.Invoke(null);
            return;
        }
        if (preview.OriginalBuilding is { } original)
        {
            OnPlaced(request.IsValid ? island.MoveBuilding(original, preview.Area.Index, preview.IsFlipped) : null);
            return;
        }
        var price = request.Price;
        PayingEvent?.Invoke(request.BuildingProperties, price);
        island.BuyBuilding(
            request.BuildingProperties, preview.Area, price, request.IsInstantBuild, request.IsNewBuilding, preview.IsFlipped,
            request.BuildingObtainSource, OnPlaced, IsForSale);

        // While the payment was pending, the player may have cancelled the preview or placed the building.
        bool IsForSale() => CurrentPreview == preview && preview.CanPlace && request.IsValid && request.CurrentPrice == price;

        void OnPlaced(IBuilding? building)
        {
            if (building != null)
                Complete(request, building);
            else if (CurrentPreview == preview && !request.IsValid)
                CancelProcess();
            else
                request.UpdatePrice();
            callback?.Invoke(building);
        }
    }

    /// <summary>Places an object that the game itself adds to the island. Returns null if it can't stand there.</summary>
    public T? CreateAutoPlacedGridTile<T>(IAutoPlacedGridTileProperties properties, GridIndex index)
        where T : class, IGridObject
    {
        var gridObject = island.CreateAutoPlacedGridTile(properties, index);
        if (gridObject is null or T)
            return gridObject as T;
        Log.Error($"IGridObject of type {gridObject.GetType().Name} cannot be cast to {typeof(T).Name}");
        gridObject.Destroy();
        return null;
    }

    private void Complete(BuildingBuilderRequest request, IBuilding building)
    {
        request.OnBuildingBuilt(building);
        if (request.IsInstantBuild && featureFlagProperties.DecorationsInstantAutoFinishConstruction && building is DecorationBuilding)
            building.FinishConstruction(request.IsNewBuilding);
        FinishBuildingEvent?.Invoke(building);
        if (featureFlagProperties.QuickBuildEnabled && request.TryCreateNextRequest(out var next))
            PreviewNear(building.Area.Index, next, moveCameraToTarget: true);
        else
            CancelProcess();
    }

    private void PreviewNear(GridIndex hint, BuildingBuilderRequest request, bool moveCameraToTarget)
    {
        var building = request.BuildingProperties;
        var index = OpenSpaceFinder.FindOpenIndex(island, hint, building.Size, building.SurfaceType);
        Preview(request, originalBuilding: null, new GridArea(index, building.Size), isFlipped: false, moveCameraToTarget);
    }

    private void Preview(
        BuildingBuilderRequest request, IBuilding? originalBuilding, GridArea area, bool isFlipped, bool moveCameraToTarget)
    {
        CurrentRequest = request;
        CurrentPreview = new BuildingPreview(
            request.BuildingProperties, originalBuilding, area, isFlipped, island, request.BuildingSource, request.BuildingImageData);
        StartBuildingEvent?.Invoke(CurrentPreview, moveCameraToTarget);
    }
}

public enum BuilderMode
{
    Idle = 0,
    Building = 1,
    Moving = 2,
}
