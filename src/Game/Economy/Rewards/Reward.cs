using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The contents of a reward: positive amounts of currencies, buildings, and types of road.</summary>
public sealed class Reward : IStorable
{
    private const string CurrenciesKey = "Currencies";
    private const string BuildingsKey = "Buildings";
    private const string RoadsKey = "Roads";

    private static readonly string[] TreasureChests =
        [.. Enum.GetValues<TreasureChestType>().Select(type => type.ToCurrencyType().ToCurrencyString())];

    private readonly List<BuildingReward> _buildings = [];
    private readonly List<RoadType> _roads = [];

    public Reward(params IEnumerable<Currency> currencies) => Currencies = new Currencies(currencies).OnlyPositive();

    public Reward(IEnumerable<Currency> currencies, IEnumerable<IBuildingProperties> buildings, IEnumerable<RoadType> roads)
        : this(currencies)
    {
        AddBuildings(buildings);
        _roads.AddRange(roads);
    }

    public Reward(IBuildingProperties building)
        : this() =>
        AddBuilding(building);

    public Reward(RoadType road)
        : this() =>
        AddRoad(road);

    /// <summary>Creates a copy. Its buildings have the same variations.</summary>
    public Reward(Reward other)
        : this(other.Currencies, other._buildings, other._roads)
    {
    }

    public Reward(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings)
        : this(
            storage.GetCurrencies(CurrenciesKey),
            buildings.GetAllBuildingProperties(storage.GetList<string>(BuildingsKey)),
            storage.GetEnums<RoadType>(RoadsKey))
    {
    }

    private Reward(IEnumerable<Currency> currencies, IEnumerable<BuildingReward> buildings, IEnumerable<RoadType> roads)
        : this(currencies)
    {
        _buildings.AddRange(buildings);
        _roads.AddRange(roads);
    }

    public Currencies Currencies { get; set; }

    public IReadOnlyList<BuildingReward> Buildings => _buildings;

    public IReadOnlyList<RoadType> Roads => _roads;

    public bool HasCurrencies => !Currencies.IsEmpty;

    public bool HasBuildings => _buildings.Count > 0;

    public bool HasRoads => _roads.Count > 0;

    public bool ContainsOnlyCurrencies => HasCurrencies && !HasBuildings && !HasRoads;

    /// <summary>Whether there is nothing but treasure chests, which have their own popups.</summary>
    public bool ContainsOnlyTreasureChests => !HasBuildings && !HasRoads && Currencies.ContainsOnly(TreasureChests);

    public bool IsEmpty => !HasCurrencies && !HasBuildings && !HasRoads;

    /// <summary>If one reward is missing, returns the other one itself.</summary>
    [return: NotNullIfNotNull(nameof(left)), NotNullIfNotNull(nameof(right))]
    public static Reward? operator +(Reward? left, Reward? right) => left is null ? right : right is null ? left
        : new(left.Currencies + right.Currencies, left._buildings.Concat(right._buildings), left._roads.Concat(right._roads));

    /// <summary>Removes only building objects that both rewards contain.</summary>
    public static Reward operator -(Reward left, Reward right)
    {
        var rest = new Reward(left.Currencies - right.Currencies, left._buildings, left._roads);
        right._buildings.ForEach(building => rest._buildings.Remove(building));
        right._roads.ForEach(road => rest._roads.Remove(road));
        return rest;
    }

    public void AddBuilding(IBuildingProperties building) => _buildings.Add(new BuildingReward(building));

    public void AddBuildings(IEnumerable<IBuildingProperties> buildings) =>
        _buildings.AddRange(buildings.Select(building => new BuildingReward(building)));

    public void AddRoad(RoadType road) => _roads.Add(road);

    public void AddCurrency(Currency currency)
    {
        if (currency.IsValid)
            AddCurrencies(new Currencies(currency));
    }

    public void AddCurrencies(Currencies currencies) => Currencies = (Currencies + currencies).OnlyPositive();

    public void MultiplyCurrencies(decimal factor) => Currencies = (Currencies * factor).OnlyPositive();

    /// <summary>Returns the format of log messages.</summary>
    public override string ToString()
    {
        var parts = new List<string>();
        if (HasCurrencies)
            parts.Add($"[Currencies: {Currencies}]");
        if (HasBuildings)
            parts.Add($"[Buildings: {string.Join(",", _buildings.Select(building => building.BuildingProperties.BaseKey))}]");
        if (HasRoads)
            parts.Add($"[Roads: {string.Join(",", _roads)}]");
        return string.Join(", ", parts);
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(CurrenciesKey, Currencies);
        storage.Set(BuildingsKey, _buildings.ConvertAll(building => building.BuildingProperties.BaseKey));
        storage.SetEnums(RoadsKey, _roads);
        return storage;
    }
}
