using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Sets the price of land, once for each block: every block takes the next price. The gold price rises with every block that was bought with
/// gold, and falls with every other, but never so far that gold makes cash worthless.
/// </summary>
public sealed class ExpansionCostManager : IStorable
{
    private const string CurrentPositionKey = "CurrentPosition";
    private const string GoldCostCounterKey = "GoldCostCounter";

    // At this count the gold price is at its lowest.
    private const int LowestGoldCostCounter = -3;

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

    /// <summary>The price of one more block. The next one is dearer, unless nothing can be built on this one.</summary>
    public (Currency Cash, Currency Gold) CalculateCost(int buildableTiles, GridArea area)
    {
        if (buildableTiles == 0)
            return (new Currency(_properties.CostsCurrencyType, 0), Currency.GoldCurrency(0));
        var share = (decimal)buildableTiles / area.Size.Magnitude;
        var cost = Math.Max(_properties.MinimumPrice, GetAndIncrementRegularCost() * share);
        var cash = (long)(_properties.ApplyPriceRounding ? RoundPrice(cost) : cost);
        var gold = Math.Max(_properties.GetLeastGold(cash), share * Math.Max(10, (5 * _goldCostCounter) + 25));
        return (new Currency(_properties.CostsCurrencyType, cash), Currency.GoldCurrency((long)RoundUp(gold, step: 5)));
    }

    /// <summary>A block was bought with gold.</summary>
    public void IncrementGoldCostCounter() => _goldCostCounter = Math.Max(LowestGoldCostCounter, _goldCostCounter + 1);

    /// <summary>A block was unlocked in any other way.</summary>
    public void DecrementGoldCostCounter() => _goldCostCounter--;

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentPositionKey, _currentPosition);
        _storage.Set(GoldCostCounterKey, _goldCostCounter);
        return _storage;
    }

    // The last price holds for all that follow.
    private long GetAndIncrementRegularCost() =>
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
