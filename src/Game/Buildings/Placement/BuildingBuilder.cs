using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Lets the player place and move the buildings of one island. It shows a preview near where the player is looking; when that is confirmed,
/// the island takes the price and places the building.
/// </summary>
public sealed class BuildingBuilder(IBuildingBuilderIsland island, FeatureFlagProperties featureFlagProperties)
{
    // In tiles: what lies further apart is no row.
    private const int LongestGap = 6;

    // Where the last of several stands that are placed one after the other.
    private GridIndex? _lastSpot;

    /// <summary>Hands over the preview, and whether the camera is to go there.</summary>
    public event Action<BuildingPreview, bool>? StartBuildingEvent;

    /// <summary>Nothing is being placed any more, with or without success.</summary>
    public event Action<BuildingPreview>? StopBuildingEvent;

    /// <summary>The player is about to pay that for a building.</summary>
    public event Action<IBuildingProperties, Currency>? PayingEvent;

    public event Action<IBuilding>? FinishBuildingEvent;

    /// <summary>What the player has in his hand.</summary>
    public BuildingPreview? CurrentPreview { get; private set; }

    /// <summary>The request for the building that is being placed. In a row of decorations each one has its own.</summary>
    public BuildingBuilderRequest? CurrentRequest { get; private set; }

    /// <param name="hintIndex">Where the player would like to have it.</param>
    public void StartBuilding(BuildingBuilderRequest request, GridIndex hintIndex, bool moveCameraToTarget)
    {
        if (CurrentRequest == null)
            PreviewAt(request, FindOpenIndex(request.BuildingProperties, hintIndex), moveCameraToTarget);
    }

    /// <summary>Begins where the player himself would look for a place.</summary>
    public void StartBuilding(BuildingBuilderRequest request, GridViewport sight, bool moveCameraToTarget)
    {
        if (CurrentRequest == null)
            PreviewAt(request, FindSpot(request.BuildingProperties, sight), moveCameraToTarget);
    }

    /// <summary>A good place to begin with. Where the player's land has none, one on land that he could buy.</summary>
    public GridIndex FindSpot(IBuildingProperties building, GridViewport sight) =>
        BuildingSpotFinder.FindNear(island, building, sight)
        ?? OpenSpaceFinder.FindForeignIndex(island, sight.Middle, building.Size, building.SurfaceType)
        ?? FindOpenIndex(building, sight.Middle);

    public void StartMoving(MoveBuildingBuilderRequest request, bool moveCameraToTarget)
    {
        if (CurrentRequest != null)
            return;
        Preview(request, request.Building, request.Building.Area, request.Building.IsFlipped, moveCameraToTarget);
    }

    /// <summary>Takes what is being placed to a good place nearby; where there is none, to ground that isn't the player's yet.</summary>
    /// <param name="halfView">How much the player sees around it, as in <see cref="GridViewport"/>.</param>
    public BuildingPreview? MoveToOpenPlace(Vector2 halfView)
    {
        if (CurrentPreview is not { } preview)
            return null;
        var building = preview.BuildingProperties;
        preview.MoveTo(FindSpot(building, new GridViewport(preview.Area.Index, halfView)));
        return preview;
    }

    public void FlipPreviewBuilding() => CurrentPreview?.Flip(!CurrentPreview.IsFlipped);

    public void CancelProcess()
    {
        if (CurrentPreview is not { } preview)
            return;
        (CurrentRequest, CurrentPreview, _lastSpot) = (null, null, null);
        StopBuildingEvent?.Invoke(preview);
    }

    /// <summary>Builds what is being previewed. Without success the player can go on looking for a place.</summary>
    /// <param name="callback">Gets the building, or null when none was placed.</param>
    /// <param name="wantsAnother">Whether the player goes on with the next of its kind, if it can be had.</param>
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

        // Whoever has put it away meanwhile, or placed it, has answered already.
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

    /// <summary>Puts down what the game itself places. Null when it can't stand there.</summary>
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
        var (properties, former, last) = (building.BuildingProperties, _lastSpot, building.Area.Index);
        _lastSpot = last;
        if (former is { } start && FindNextInRow(building, last - start) is { } next)
            return next;
        if (properties.CheckForRoad)
            return FindSpot(properties, new GridViewport(last));
        var nearest = FindOpenIndex(properties, last);

        // A place further away begins a new row, so that the next decoration doesn't go as far again.
        var (step, size) = (nearest - last, building.Area.Size);
        if (Math.Abs(step.U) + Math.Abs(step.V) > Math.Max(size.U, size.V))
            _lastSpot = null;
        return nearest;
    }

    // The last two tell where the row leads, and how far apart they stand. Only a row of houses goes on behind an obstacle, such as a road.
    private GridIndex? FindNextInRow(IBuilding last, GridIndex step)
    {
        var (properties, length) = (last.BuildingProperties, Math.Max(Math.Abs(step.U), Math.Abs(step.V)));
        var (place, longestWay) = (last.Area, properties.BuildingType.IsDecoration() ? Math.Min(length, LongestGap) : LongestGap);
        for (var way = length; length > 0 && way <= longestWay; way += length)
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
