using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>Opens the popup that shows an island and how to unlock it.</summary>
/// <param name="portalBuilding">The portal that the player has clicked, if any.</param>
public sealed class IslandPopupRequest(IslandId islandId, PortalBuilding? portalBuilding = null) : PopupRequest
{
    public IslandPopupRequest(PortalBuilding portalBuilding)
        : this(portalBuilding.UnlocksIslandId, portalBuilding)
    {
    }

    public IslandId IslandId => islandId;

    public PortalBuilding? PortalBuilding => portalBuilding;
}
