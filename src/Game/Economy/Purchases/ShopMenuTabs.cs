using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>The tabs of the shop. An open tab is always a single flag.</summary>
[Flags]
public enum ShopMenuTabs
{
    All = -1,
    None = 0,
    Gold = 1,
    Cash = 2,
    Chests = 4,
    BuildingPacks = 8,
    Residential = 16,
    Commercial = 32,
    Community = 64,
    AllBuildings = Residential | Commercial | Community,
    Decorations = 128,
    RareDecorations = 256,
    AllDecorations = Decorations | RareDecorations,
}

public static class ShopMenuTabsExtensions
{
    public static bool IsDecoration(this ShopMenuTabs tabs) => ShopMenuTabs.AllDecorations.Contains(tabs);

    public static CurrencyType ToCurrencyType(this ShopMenuTabs tab) => tab switch
    {
        ShopMenuTabs.Gold => CurrencyType.Gold,
        ShopMenuTabs.Cash => CurrencyType.Cash,
        _ => CannotConvert(tab, CurrencyType.Unknown),
    };

    public static BuildingType ToBuildingType(this ShopMenuTabs tab) => tab switch
    {
        ShopMenuTabs.Residential => BuildingType.Residential,
        ShopMenuTabs.Commercial => BuildingType.Commercial,
        ShopMenuTabs.Community => BuildingType.Community,
        ShopMenuTabs.Decorations => BuildingType.Decoration,
        ShopMenuTabs.RareDecorations => BuildingType.RareDecoration,
        ShopMenuTabs.AllDecorations => BuildingType.AllDecorations,
        _ => CannotConvert(tab, BuildingType.Residential),
    };

    public static ShopMenuTabs ToShopMenuTab(this BuildingType type) => type switch
    {
        BuildingType.Residential => ShopMenuTabs.Residential,
        BuildingType.Commercial => ShopMenuTabs.Commercial,
        BuildingType.Community => ShopMenuTabs.Community,
        BuildingType.Decoration => ShopMenuTabs.Decorations,
        BuildingType.RareDecoration => ShopMenuTabs.RareDecorations,
        _ => CannotConvert(type, ShopMenuTabs.Residential),
    };

    /// <summary>Returns the tab for a currency. Currencies without their own tab are bought with gold.</summary>
    public static ShopMenuTabs ToShopMenuTab(this CurrencyType type) => type switch
    {
        CurrencyType.Cash => ShopMenuTabs.Cash,
        CurrencyType.WoodenTreasureChest or CurrencyType.SilverTreasureChest or CurrencyType.GoldTreasureChest
            or CurrencyType.DiamondTreasureChest => ShopMenuTabs.Chests,
        _ => ShopMenuTabs.Gold,
    };

    private static TTo CannotConvert<TFrom, TTo>(TFrom value, TTo fallback)
    {
        Log.Error($"Cannot convert {typeof(TFrom).Name} to {typeof(TTo).Name}: {value}");
        return fallback;
    }
}
