using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Sets the price of land. All that is for sale costs the same for its size, and every block that is bought makes the next one dearer; the
/// gold price rises with every block that was bought with gold, and falls with every other, but never so far that gold makes cash worthless.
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

    /// <summary>What a block would cost that is bought now, or after so many others.</summary>
    public (Currency Cash, Currency Gold) CalculateCost(int buildableTiles, GridArea area, int boughtBefore = 0)
    {
        if (buildableTiles == 0)
            return (new Currency(_properties.CostsCurrencyType, 0), Currency.GoldCurrency(0));
        var share = (decimal)buildableTiles / area.Size.Magnitude;
        var cost = Math.Max(_properties.MinimumPrice, _properties.Costs[Math.Min(_currentPosition + boughtBefore, _properties.Costs.Count - 1)] * share);
        var cash = (long)(_properties.ApplyPriceRounding ? RoundPrice(cost) : cost);
        var gold = Math.Max(_properties.GetLeastGold(cash), share * Math.Max(10, (5 * _goldCostCounter) + 25));
        return (new Currency(_properties.CostsCurrencyType, cash), Currency.GoldCurrency((long)RoundUp(gold, step: 5)));
    }

    /// <summary>As <see cref="CalculateCost"/>, for a block that is being bought: from now on land is dearer.</summary>
    public (Currency Cash, Currency Gold) TakeCost(int buildableTiles, GridArea area)
    {
        var cost = CalculateCost(buildableTiles, area);
        if (buildableTiles > 0 && _currentPosition < _properties.Costs.Count)
            _currentPosition++;
        return cost;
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

    private static decimal RoundUp(decimal value, decimal step) => step * decimal.Ceiling(value / step);

    private static decimal RoundPrice(decimal cost)
    {
        if (cost <= 0)
            return cost;
        var digits = (int)Math.Floor(Math.Log10((double)cost));
        return RoundUp(cost, step: 5 * (decimal)Math.Pow(10, digits - 2));
    }
}
