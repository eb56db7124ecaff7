namespace Harborside.Game.World;

public enum PortalBuildingType
{
    Airport = 0,
    HelicopterPlatform = 1,
    Port = 2,
    CruiseShipPlatform = 3,
}
