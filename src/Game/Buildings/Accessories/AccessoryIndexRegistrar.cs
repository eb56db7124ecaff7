namespace Harborside.Game.Buildings;

/// <summary>Knows which variations of a building are in use, so that the next copy can look different.</summary>
public sealed class AccessoryIndexRegistrar
{
    public void RegisterAccessoryIndexUsage(AccessoryIndexUsage usage)
    {
    }

    public void DeregisterAccessoryIndexUsage(AccessoryIndexUsage usage)
    {
    }

    public int GetNextAccessoryIndex(IBuildingProperties building) => -1;
}
