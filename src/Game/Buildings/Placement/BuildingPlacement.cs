using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Starts the placement of a building.</summary>
public static class BuildingPlacement
{
    /// <summary>
    /// Lets the player choose a position and closes all popups that led here. If the island lacks the surface that the building needs, a
    /// popup says so instead.
    /// </summary>
    public static void StartBuildingBuilder(PopupManager popupManager, IslandsManager islandsManager, BuildingBuilderRequest request)
    {
        if (!request.IsValid)
        {
            // The popup that offered the building is out of date, such as one for a key deal that has ended.
            if (popupManager.TopPopupRequest is BuildingPopupRequest offer)
                popupManager.ClosePopup(offer);
            return;
        }
        request.UpdatePrice();
        if (!TryFindIsland(popupManager, islandsManager, request.BuildingProperties, request.BuildingImageData, out var island))
            return;
        var confirm = new BuildConfirmPopupRequest(island.BuildingBuilder, request, moveCameraToTarget: true);
        popupManager.RequestInActiveSequence(confirm);
        popupManager.CloseAllPopupsBelow(confirm);
    }

    /// <summary>
    /// Gets the current island if it has the surface that the building needs. Otherwise a popup says that it lacks the surface.
    /// </summary>
    public static bool TryFindIsland(
        PopupManager popupManager, IslandsManager islandsManager, IBuildingProperties properties, IBuildingImageData imageData,
        [NotNullWhen(true)] out IBuildingBuilderIsland? island)
    {
        island = islandsManager.CurrentIsland as IBuildingBuilderIsland;
        if (island?.IsometricGrid.HasSurfaceType(properties.SurfaceType) == true)
            return true;
        popupManager.RequestInActiveSequence(
            GenericPopupRequest.UnavailableSurfaceTypePopupRequest(popupManager, islandsManager, properties, imageData));
        return false;
    }
}
