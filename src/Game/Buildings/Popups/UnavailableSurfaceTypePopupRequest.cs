using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Creates a popup that says that the island lacks the surface which a building needs. The player can then take the building to the map to
/// find another island.
/// </summary>
public static class UnavailableSurfaceTypePopupRequest
{
    public static GenericPopupRequest CreateRequest(
        PopupManager popupManager, IslandsManager islandsManager, BuildingBuilderRequest request)
    {
        var properties = request.BuildingProperties;
        var surface = SurfaceTypeStyleSettingsAssetCollection.GetAsset(properties.SurfaceType).LocalizedName;
        var hasRoomElsewhere = PlacementAlternatives.FindIsland(islandsManager, properties) != null;
        return new GenericPopupRequest("unavailable_surface")
            .SetTexts(
                properties.LocalizedName,
                Localization.Format(Localization.Key(hasRoomElsewhere ? "no_x_available_explore" : "no_x_available_anywhere"), surface),
                Localization.Format(Localization.Key("has_to_be_built_on_x"), surface))
            .SetIcon(properties, request.BuildingImageData, Resources.Pictures["icon-map"])
            .SetLeftButton(Localization.Key("explore"), () =>
            {
                popupManager.CloseAllOpenPopups(instant: true);
                islandsManager.PendingPlacement.ContinueFromMap(request);
            })
            .SetRightButton(Localization.Key("perhaps_later"));
    }
}
