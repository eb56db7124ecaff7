namespace Harborside.Game.Buildings;

/// <summary>Where the buildings of an island go that the player takes away.</summary>
public interface IBuildingWarehouse
{
    bool HasRoom { get; }

    /// <summary>Keeps a building that has just left its island.</summary>
    void StoreBuilding(IBuilding building);
}
