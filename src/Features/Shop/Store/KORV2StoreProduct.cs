using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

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

/// <summary>A product of the store, with its content.</summary>
public sealed class KORV2StoreProduct : StoreProduct, IStorable, IComparable<KORV2StoreProduct>
{
    // Each dollar is a day of waiting. Dates in a far future would cause errors.
    private const int MaxDollarPrice = 1000;

    private Dictionary<string, string> _properties;

    public KORV2StoreProduct(StorageDictionary storage) => Update(storage);

    /// <summary>Whether the store can offer the product. Only starter packs can be free, because each is offered once.</summary>
    public bool IsValid => Storage.Contains("ProductIdentifier") && CustomProperties.Count > 0
        && (DollarPrice is > 0 and <= MaxDollarPrice || (DollarPrice == 0 && Category is StoreProductCategory.StarterPack))
        && (!Currencies.IsEmpty || Category is not (StoreProductCategory.Shop or StoreProductCategory.ShopSale));

    public StoreProductCategory Category { get; private set; }

    /// <summary>The name of the product in the game data.</summary>
    public string GameProductName => _properties.GetValueOrDefault("game_product_name", "");

    public Currencies Currencies { get; private set; }

    public IReadOnlyList<string> Buildings => SplitProperty("buildings");

    public IReadOnlyList<string> Roads => SplitProperty("roads");

    /// <summary>Takes over the price and the content from a newer list.</summary>
    [MemberNotNull(nameof(_properties), nameof(Currencies))]
    public void Update(StorageDictionary storage)
    {
        Storage = storage;
        var custom = CustomProperties;
        _properties = ParseProperties(custom.GetValueOrDefault("properties"));
        var category = custom.GetValueOrDefault("game_category");
        Category = Enum.TryParse<StoreProductCategory>(category, ignoreCase: true, out var known) && Enum.IsDefined(known) ? known : default;
        if (Category is StoreProductCategory.Unknown)
            Log.Warning($"Missing mapping of GameCategory '{category}' for StoreProduct '{Identifier}'");
        Currencies = _properties.TryGetValue("currencies", out var text) && Currencies.TryParseStoreProductString(text, out var found) ? found : [];
    }

    /// <summary>Converts the content into a reward. Returns null if it contains an unknown building or road.</summary>
    public Reward? ToReward(BuildingPropertiesList buildingPropertiesList)
    {
        var buildings = buildingPropertiesList.GetAllBuildingProperties(Buildings);
        if (buildings.Count < Buildings.Count)
        {
            Log.Warning("Special Offer Product could not be consumed, not all building keys are valid");
            return null;
        }
        List<RoadType> roads = [];
        foreach (var name in Roads)
        {
            if (!Enum.TryParse<RoadType>(name, ignoreCase: true, out var road))
            {
                Log.Error($"Can't consume product '{Identifier}' because name '{name}' can't be parsed to RoadType.");
                return null;
            }
            roads.Add(road);
        }
        return new Reward(Currencies, buildings, roads);
    }

    public BuildingObtainSource GetBuildingObtainSource() => Category switch
    {
        StoreProductCategory.BuildingPack => BuildingObtainSource.BuildingPack,
        StoreProductCategory.PreOrderReward => BuildingObtainSource.PreOrder,
        _ => BuildingObtainSource.Unknown,
    };

    /// <summary>Sorts products by price, then those without gold first, then by amount.</summary>
    public int CompareTo(KORV2StoreProduct? other) =>
        other == null ? 1 : GetRank(this).CompareTo(GetRank(other));

    public StorageDictionary Serialize() => Storage;

    private static (decimal Price, bool HasGold, long Amount) GetRank(KORV2StoreProduct product) => (
        product.DollarPrice, product.Currencies.GetValue(CurrencyType.Gold) > 0, product.Currencies.Sum(currency => currency.Value));

    private static Dictionary<string, string> ParseProperties(string? text)
    {
        Dictionary<string, string> properties = [];
        foreach (var pair in text?.Split(',') ?? [])
        {
            if (pair.Split(':') is [var key, var value])
                properties[key] = value;
            else
                Log.Error($"Cannot split IAP property pair '{pair}' into key/value.");
        }
        return properties;
    }

    private IReadOnlyList<string> SplitProperty(string key) => _properties.GetValueOrDefault(key)?.Split('&') ?? [];
}
