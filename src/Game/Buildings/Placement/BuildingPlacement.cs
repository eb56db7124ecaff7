using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Hands a building over to the player's finger.</summary>
public static class BuildingPlacement
{
    /// <summary>All popups that led here close. Where the island has no ground for it, the player is told so instead.</summary>
    public static void Start(PopupManager popupManager, IslandsManager islandsManager, BuildingBuilderRequest request)
    {
        if (!request.IsValid)
        {
            // The popup that offered the building is out of date, such as one for a key deal that has ended.
            if (popupManager.TopPopupRequest is BuildingPopupRequest offer)
                popupManager.ClosePopup(offer);
            return;
        }
        request.UpdatePrice();
        if (islandsManager.CurrentIsland is not IBuildingBuilderIsland island
            || !island.IsometricGrid.HasSurfaceType(request.BuildingProperties.SurfaceType))
        {
            popupManager.RequestInActiveSequence(UnavailableSurfaceTypePopupRequest.CreateRequest(popupManager, islandsManager, request));
            return;
        }
        var confirm = new BuildConfirmPopupRequest(island.BuildingBuilder, request, moveCameraToTarget: true);
        popupManager.RequestInActiveSequence(confirm);
        popupManager.CloseAllPopupsBelow(confirm);
    }
}
