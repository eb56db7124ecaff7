using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Where the player can go on when his land on an island has no room for a building: to another of his islands, or to land for sale. When all that is
/// full or his, something has to go first.
/// </summary>
internal static class PlacementAlternatives
{
    /// <param name="nearest">The nearest ground on which it could stand, if it was the player's.</param>
    public static void Offer(
        PopupManager popupManager, IslandsManager islandsManager, TownIsland island, BuildingBuilderRequest request, GridIndex nearest)
    {
        var building = request.BuildingProperties;
        var land = FindLand(island, building, nearest);
        if (request is MoveBuildingBuilderRequest || island is not Island || FindIsland(islandsManager, building) is not { } other)
        {
            ShowLand();
            return;
        }
        popupManager.RequestSinglePopup(new GenericPopupRequest("room_elsewhere")
            .SetTexts(building.LocalizedName, Localization.Format(Localization.Key("placing_on_other_island"), other.IslandName))
            .SetIcon(building, request.BuildingImageData, Resources.Pictures["icon-map"])
            .SetLeftButton(Localization.Key("open_island"), () => islandsManager.PendingPlacement.TakeToIsland(request, other))
            .SetRightButton(Localization.Key("land_for_sale"), ShowLand));

        void ShowLand()
        {
            var isMoving = request is MoveBuildingBuilderRequest;
            if (land != null && isMoving)
                island.ShowLand(land);
            else if (land != null)
                islandsManager.PendingPlacement.TakeToLand(request, island, land);
            else if (!isMoving && island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType))
                popupManager.RequestSinglePopup(CreateAdvice(request));
            else if (!isMoving)
                popupManager.RequestSinglePopup(UnavailableSurfaceTypePopupRequest.CreateRequest(popupManager, islandsManager, request));
        }
    }

    /// <summary>Another island of the player with a free place for a building.</summary>
    public static Island? FindIsland(IslandsManager islandsManager, IBuildingProperties building) =>
        islandsManager.FindUnlockedIsland(island =>
            island != islandsManager.CurrentIsland && BuildingSpotFinder.FindNear(island, building, new GridViewport(GridIndex.Invalid)) != null);

    private static GenericPopupRequest CreateAdvice(BuildingBuilderRequest request) => new GenericPopupRequest("room_after_something")
        .SetTexts(request.BuildingProperties.LocalizedName, Localization.Key("placing_after_something"))
        .SetIcon(request.BuildingProperties, request.BuildingImageData, Resources.Pictures["icon-warehouse"])
        .SetLeftOkButton();

    private static IExpansionBlock? FindLand(TownIsland island, IBuildingProperties building, GridIndex nearest) =>
        island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable && HasRoom(island.IsometricGrid, block, building))
            .OrderBy(block => block.GridArea.Center.DistanceTo(new GridArea(nearest, building.Size).Center)).FirstOrDefault()
        ?? island.FindExpansionsTo(nearest).FirstOrDefault();

    private static bool HasRoom(IsometricGrid grid, IExpansionBlock block, IBuildingProperties building) =>
        block.BuildableIndices.Any(index => new GridArea(index, building.Size).Indices.All(
            tile => block.BuildableIndices.Contains(tile) && grid.IsSurfaceType(tile, building.SurfaceType)));
}
