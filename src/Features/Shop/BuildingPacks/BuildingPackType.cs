namespace Harborside.Game.Shop;

/// <summary>The packs of buildings that the store sells.</summary>
public enum BuildingPackType
{
    FrostyVillagePack = 0,
    FrostyFairPack = 1,
    FrostyDecorationsPack = 2,
    PirateParkPack = 3,
    PirateShipwreckPack = 4,
    PirateDecorationsPack = 5,
}
