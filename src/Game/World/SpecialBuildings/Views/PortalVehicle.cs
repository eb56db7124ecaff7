namespace Harborside.Game.World;

/// <summary>The ship, plane or helicopter of a portal, on an island or on the world map.</summary>
public sealed class PortalVehicle(SceneObject parent, PortalBuildingType type, float scale) : TravellingVehicle(parent, Keys[type], scale)
{
    private static readonly Dictionary<PortalBuildingType, string> Keys = new()
    {
        [PortalBuildingType.Port] = "secondTry",
        [PortalBuildingType.CruiseShipPlatform] = "eventually",
        [PortalBuildingType.Airport] = "whistler",
        [PortalBuildingType.HelicopterPlatform] = "bobble",
    };

    public PortalBuildingType Type => type;

    public bool Flies => type is PortalBuildingType.Airport or PortalBuildingType.HelicopterPlatform;
}
