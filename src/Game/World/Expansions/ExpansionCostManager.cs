using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Sets the prices of expansion blocks. Each block gets the next price of a list, once. The gold price rises with each block that is bought
/// with gold and falls with every other.
/// </summary>
public sealed class ExpansionCostManager : IStorable
{
    private const string CurrentPositionKey = "CurrentPosition";
    private const string GoldCostCounterKey = "GoldCostCounter";

    // With this value, the gold price is at its minimum.
    private const int MinGoldCostCounter = -3;

    private readonly StorageDictionary _storage;
    private readonly ExpansionCostProperties _properties;
    private int _currentPosition;
    private int _goldCostCounter;

    public ExpansionCostManager(StorageDictionary storage, ExpansionCostProperties properties)
    {
        _storage = storage;
        _properties = properties;
        _currentPosition = storage.Get(CurrentPositionKey, 0);
        _goldCostCounter = storage.Get(GoldCostCounterKey, 0);
    }

    /// <summary>
    /// The price of a block. Each call uses up a price of the list, unless the block has no buildable tiles: such blocks are free.
    /// </summary>
    public (Currency Cash, Currency Gold) CalculateCost(int buildableTiles, GridArea area)
    {
        if (buildableTiles == 0)
            return (new Currency(_properties.CostsCurrencyType, 0), Currency.GoldCurrency(0));
        var share = (decimal)buildableTiles / area.Size.Magnitude;
        var cost = Math.Max(_properties.MinimumPrice, GetAndIncrementRegularCost() * share);
        var cash = (long)(_properties.ApplyPriceRounding ? RoundPrice(cost) : cost);
        var gold = share * Math.Max(10, (5 * _goldCostCounter) + 25);
        return (new Currency(_properties.CostsCurrencyType, cash), Currency.GoldCurrency((long)RoundUp(gold, step: 5)));
    }

    /// <summary>Call this when a block was bought with gold.</summary>
    public void IncrementGoldCostCounter() => _goldCostCounter = Math.Max(MinGoldCostCounter, _goldCostCounter + 1);

    /// <summary>Call this when a block was unlocked in any other way.</summary>
    public void DecrementGoldCostCounter() => _goldCostCounter--;

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentPositionKey, _currentPosition);
        _storage.Set(GoldCostCounterKey, _goldCostCounter);
        return _storage;
    }

    /// <summary>The next price of the list. At its end, all further blocks have the last price.</summary>
    public long GetAndIncrementRegularCost() =>
        _currentPosition < _properties.Costs.Count ? _properties.Costs[_currentPosition++] : _properties.Costs[^1];

    private static decimal RoundUp(decimal value, decimal step) => step * decimal.Ceiling(value / step);

    private static decimal RoundPrice(decimal cost)
    {
        if (cost <= 0)
            return cost;
        var digits = (int)Math.Floor(Math.Log10((double)cost));
        return RoundUp(cost, step: 5 * (decimal)Math.Pow(10, digits - 2));
    }
}
