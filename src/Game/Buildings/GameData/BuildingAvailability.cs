namespace Harborside.Game.Buildings;

/// <summary>Where a player can get a building.</summary>
[Flags]
public enum BuildingAvailability
{
    All = -1,
    Nowhere = 0,
    Shop = 1,
    Chest = 2,
    OneTimeOffer = 4,
    KeyDeal = 8,
}
