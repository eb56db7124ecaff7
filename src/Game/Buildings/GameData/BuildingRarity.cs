namespace Harborside.Game.Buildings;

public enum BuildingRarity
{
    Common = 1,
    Rare = 2,
    Legendary = 4,
}
