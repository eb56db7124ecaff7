using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Offers alternatives when the player's land on an island has no space for a building: another island of the player, or land for sale. If
/// there is neither, it advises the player to remove something.
/// </summary>
internal static class PlacementAlternatives
{
    /// <param name="nearest">The nearest position at which the building could stand if the player owned the land.</param>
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
            .SetLeftButton(Localization.Key("open_island"), () => islandsManager.PendingPlacement.ContinueOnIsland(request, other))
            .SetRightButton(Localization.Key("land_for_sale"), ShowLand));

        void ShowLand()
        {
            var isMoving = request is MoveBuildingBuilderRequest;
            if (land != null && isMoving)
                island.ShowLand(land);
            else if (land != null)
                islandsManager.PendingPlacement.ContinueAfterBuyingLand(request, island, land);
            else if (!isMoving && island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType))
                popupManager.RequestSinglePopup(CreateAdvice(request));
            else if (!isMoving)
                popupManager.RequestSinglePopup(UnavailableSurfaceTypePopupRequest.CreateRequest(popupManager, islandsManager, request));
        }
    }

    /// <summary>Returns another island of the player that has space for a building, or null.</summary>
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
