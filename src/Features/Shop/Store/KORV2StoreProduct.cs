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
public sealed class KORV2StoreProduct : IStorable, IComparable<KORV2StoreProduct>
{
    private const string NoIdentifier = "unknown";

    // Each dollar is a day of waiting.
    private const int MaxDollarPrice = 1000;

    private readonly StorageDictionary _storage;
    private readonly Dictionary<string, string> _properties;

    public KORV2StoreProduct(StorageDictionary storage)
    {
        _storage = storage;
        Identifier = storage.Get("ProductIdentifier", NoIdentifier);
        var custom = storage.GetDictionary<string>("CustomProperties");
        _properties = ParseProperties(custom.GetValueOrDefault("properties"));
        var category = custom.GetValueOrDefault("game_category");
        if (Enum.TryParse<StoreProductCategory>(category, ignoreCase: true, out var known) && Enum.IsDefined(known))
            Category = known;
        else
            Log.Warning($"Missing mapping of GameCategory '{category}' for StoreProduct '{Identifier}'");
        Currencies = _properties.TryGetValue("currencies", out var text) && Currencies.TryParseStoreProductString(text, out var found) ? found : [];
    }

    public string Identifier { get; }

    /// <summary>Whether the store still offers the product.</summary>
    public bool Available
    {
        get => _storage.Get("Available", false);
        set => _storage.Set("Available", value);
    }

    public decimal DollarPrice => _storage.Get("ProductDollarPrice", 0m);

    public StoreProductCategory Category { get; }

    /// <summary>The name of the product in the game data.</summary>
    public string GameProductName => _properties.GetValueOrDefault("game_product_name", "");

    public Currencies Currencies { get; }

    public IReadOnlyList<string> Buildings => SplitProperty("buildings");

    public IReadOnlyList<string> Roads => SplitProperty("roads");

    /// <summary>What is wrong with the product; null if it can be offered. Only starter packs can be free, because each is offered once.</summary>
    public string? Fault => this switch
    {
        { Identifier: "" or NoIdentifier } => "needs a name",
        { DollarPrice: < 0 or > MaxDollarPrice } or { DollarPrice: 0, Category: not StoreProductCategory.StarterPack } =>
            $"needs a price in dollars, above 0 and up to {MaxDollarPrice}",
        { Currencies.KeyCount: 0, Buildings.Count: 0, Roads.Count: 0 } => "needs content",
        _ when Currencies.Any(currency => currency.Value <= 0) => "has an amount below 1",
        _ => BalanceChecker.FindUnknownCurrencies("", Currencies).Select(name => $"contains '{name}', which is no currency").FirstOrDefault(),
    };

    /// <summary>Converts the content into a reward. Returns null if it contains an unknown building or road.</summary>
    /// <param name="level">The player's level, because levels in the reward are worth nothing after the last one.</param>
    public Reward? ToReward(BuildingPropertiesList buildingPropertiesList, XPLevel? level = null)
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
        return new Reward(level == null ? Currencies : Currencies.Select(level.ConvertLevelReward), buildings, roads);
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

    public StorageDictionary Serialize() => _storage;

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
