using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>Shows an island and how it can be unlocked.</summary>
/// <param name="portalBuilding">The portal through which the player looks at it, if any.</param>
public sealed class IslandPopupRequest(IslandId islandId, PortalBuilding? portalBuilding = null) : PopupRequest
{
    public IslandPopupRequest(PortalBuilding portalBuilding)
        : this(portalBuilding.UnlocksIslandId, portalBuilding)
    {
    }

    public IslandId IslandId => islandId;

    public PortalBuilding? PortalBuilding => portalBuilding;
}
