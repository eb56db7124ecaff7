using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Creates a popup that says that the island lacks the surface which a building needs. It leads to the map.</summary>
public static class UnavailableSurfaceTypePopupRequest
{
    public static GenericPopupRequest CreateRequest(
        PopupManager popupManager, IslandsManager islandsManager, IBuildingProperties properties, IBuildingImageData imageData)
    {
        var surface = SurfaceTypeStyleSettingsAssetCollection.GetAsset(properties).LocalizedName;
        return new GenericPopupRequest("unavailable_surface")
            .SetTexts(
                properties.LocalizedName,
                Localization.Format(Localization.Key("no_x_available_explore"), surface),
                Localization.Format(Localization.Key("has_to_be_built_on_x"), surface))
            .SetIcon(properties, imageData, Resources.Pictures["icon-map"])
            .SetLeftButton(Localization.Key("explore"), () =>
            {
                popupManager.CloseAllOpenPopups(instant: true);
                islandsManager.CloseCurrentIsland();
            })
            .SetRightButton(Localization.Key("perhaps_later"));
    }
}
