namespace Harborside.Game.Buildings;

public static class AccessoryUtilities
{
    /// <summary>One of the building's variations, or -1 when it has none.</summary>
    public static int GetRandomAccessoryIndex(IBuildingProperties building) => -1;
}
