using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Lets the player place and move the buildings of one island. It shows a preview near the centre of the view; when the player confirms the
/// position, the island takes the price and places the building.
/// </summary>
public sealed class BuildingBuilder(IBuildingBuilderIsland island, FeatureFlagProperties featureFlagProperties)
{
    // In tiles: buildings that are further apart don't count as a row.
    private const int MaxGap = 6;

    // The position of the last building, while the player places several one after the other.
    private GridIndex? _lastPosition;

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

    /// <param name="hintIndex">The preferred position.</param>
    public void StartBuilding(BuildingBuilderRequest request, GridIndex hintIndex, bool moveCameraToTarget)
    {
        if (CurrentRequest == null)
            PreviewAt(request, FindOpenIndex(request.BuildingProperties, hintIndex), moveCameraToTarget);
    }

    /// <summary>Starts with a good position in the part of the island that the player sees.</summary>
    public void StartBuilding(BuildingBuilderRequest request, GridViewport viewport, bool moveCameraToTarget)
    {
        if (CurrentRequest == null)
            PreviewAt(request, FindPosition(request.BuildingProperties, viewport), moveCameraToTarget);
    }

    /// <summary>Returns a good initial position for a building, or one on locked land if the player's land has no space.</summary>
    public GridIndex FindPosition(IBuildingProperties building, GridViewport viewport) =>
        BuildingSpotFinder.FindNear(island, building, viewport)
        ?? OpenSpaceFinder.FindLockedIndex(island, viewport.Middle, building.Size, building.SurfaceType)
        ?? FindOpenIndex(building, viewport.Middle);

    public void StartMoving(MoveBuildingBuilderRequest request, bool moveCameraToTarget)
    {
        if (CurrentRequest != null)
            return;
        Preview(request, request.Building, request.Building.Area, request.Building.IsFlipped, moveCameraToTarget);
    }

    /// <summary>Moves the preview to a good position nearby, or to locked land if the player's land has no space.</summary>
    /// <param name="halfView">Half the size of the visible area, as in <see cref="GridViewport"/>.</param>
    public BuildingPreview? MoveToFreePosition(Vector2 halfView)
    {
        if (CurrentPreview is not { } preview)
            return null;
        var building = preview.BuildingProperties;
        preview.MoveTo(FindPosition(building, new GridViewport(preview.Area.Index, halfView)));
        return preview;
    }

    public void FlipPreviewBuilding() => CurrentPreview?.Flip(!CurrentPreview.IsFlipped);

    public void CancelProcess()
    {
        if (CurrentPreview is not { } preview)
            return;
        (CurrentRequest, CurrentPreview, _lastPosition) = (null, null, null);
        StopBuildingEvent?.Invoke(preview);
    }

    /// <summary>Builds the previewed building. If that fails, the player can continue to look for a position.</summary>
    /// <param name="callback">Receives the building, or null if none was placed.</param>
    /// <param name="wantsAnother">Whether the player wants to continue with another copy, if one is available.</param>
    public void FinishProcess(Action<IBuilding?>? callback = null, bool wantsAnother = false)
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
                Complete(request, building, wantsAnother);
            else if (CurrentPreview == preview && !request.IsValid)
                CancelProcess();
            else
                request.UpdatePrice();
            callback?.Invoke(building);
        }
    }

    /// <summary>Places an object that the game itself adds to the island. Returns null if it can't stand there.</summary>
    public T? CreateAutoPlacedGridTile<T>(IGridTileProperties properties, GridIndex index)
        where T : class, IGridObject
    {
        var gridObject = island.CreateAutoPlacedGridTile(properties, index);
        if (gridObject is null or T)
            return gridObject as T;
        Log.Error($"IGridObject of type {gridObject.GetType().Name} cannot be cast to {typeof(T).Name}");
        gridObject.Destroy();
        return null;
    }

    private void Complete(BuildingBuilderRequest request, IBuilding building, bool wantsAnother)
    {
        request.OnBuildingBuilt(building);
        if (request.IsInstantBuild && featureFlagProperties.DecorationsInstantAutoFinishConstruction && building is DecorationBuilding)
            building.FinishConstruction(request.IsNewBuilding);
        FinishBuildingEvent?.Invoke(building);
        if (featureFlagProperties.QuickBuildEnabled && request.TryCreateNextRequest(wantsAnother, out var next) && next.IsValid)
            PreviewAt(next, FindNextSpot(building), moveCameraToTarget: true);
        else
            CancelProcess();
    }

    // Continues the row of the last two buildings. Without a row, or if its next place is taken, decorations go to the nearest free place,
    // and buildings that need a road to a place beside one.
    private GridIndex FindNextSpot(IBuilding building)
    {
        var (properties, former, last) = (building.BuildingProperties, _lastPosition, building.Area.Index);
        _lastPosition = last;
        if (former is { } start && FindNextInRow(building, last - start) is { } next)
            return next;
        if (properties.CheckForRoad)
            return FindPosition(properties, new GridViewport(last));
        var nearest = FindOpenIndex(properties, last);

        // A place further away begins a new row, so that the next decoration doesn't go as far again.
        var (step, size) = (nearest - last, building.Area.Size);
        if (Math.Abs(step.U) + Math.Abs(step.V) > Math.Max(size.U, size.V))
            _lastPosition = null;
        return nearest;
    }

    // The last two buildings define the direction and the spacing. Only rows of buildings other than decorations continue behind an
    // obstacle, such as a road.
    private GridIndex? FindNextInRow(IBuilding last, GridIndex step)
    {
        var (properties, length) = (last.BuildingProperties, Math.Max(Math.Abs(step.U), Math.Abs(step.V)));
        var (place, maxDistance) = (last.Area, properties.BuildingType.IsDecoration() ? Math.Min(length, MaxGap) : MaxGap);
        for (var distance = length; length > 0 && distance <= maxDistance; distance += length)
        {
            place = place with { Index = place.Index + step };
            if (island.CanPlaceBuilding(properties, place, properties.SurfaceType, ignoreObject: null)
                && (!properties.CheckForRoad || island.IsometricGrid.ContainsDirectNeighbour(place, static neighbour => neighbour is Road)))
            {
                return place.Index;
            }
        }
        return null;
    }

    private GridIndex FindOpenIndex(IBuildingProperties building, GridIndex hint) =>
        OpenSpaceFinder.FindOpenIndex(island, hint, building.Size, building.SurfaceType);

    private void PreviewAt(BuildingBuilderRequest request, GridIndex index, bool moveCameraToTarget) => Preview(
        request, originalBuilding: null, new GridArea(index, request.BuildingProperties.Size), isFlipped: false, moveCameraToTarget);

    private void Preview(
        BuildingBuilderRequest request, IBuilding? originalBuilding, GridArea area, bool isFlipped, bool moveCameraToTarget)
    {
        CurrentRequest = request;
        CurrentPreview = new BuildingPreview(
            request.BuildingProperties, originalBuilding, area, isFlipped, island, request.BuildingSource, request.BuildingImageData);
        StartBuildingEvent?.Invoke(CurrentPreview, moveCameraToTarget);
    }
}
