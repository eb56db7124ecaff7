/*
 * Describes a store product by its category, currencies and building names, and turns it into a
 * reward once the names are looked up.
 */
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

public enum StoreProductCategory
{
    Unknown = 0,
    Shop = 1,
    ShopSale = 2,
    Crane = 3,
    Chest = 4,
    ChestSale = 5,
    BuildingPack = 6,
    BuildingPackSale = 7,
    StarterPack = 8,
    PreOrderReward = 9,
}

/// <summary>Something that the store delivers.</summary>
public sealed class KORV2StoreProduct(
    string identifier, StoreProductCategory category, Currencies currencies, IReadOnlyList<string> buildings)
{
    public string Identifier => identifier;

    public StoreProductCategory Category => category;

    /// <summary>Nothing when it names an unknown building.</summary>
    public Reward? ToReward(BuildingPropertiesList buildingPropertiesList)
    {
        // All or nothing: if two of three names are found, the counts differ and the result is
        // null rather than a reward that lacks a building.
        var found = buildingPropertiesList.GetAllBuildingProperties(buildings);
        return found.Count == buildings.Count ? new Reward(currencies, found, []) : null;
    }
}
