using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>A random amount of a currency that a chest can buy with its budget.</summary>
public sealed class CurrencyLootItem(TreasureChestCurrencyItemProperties item) : LootItem
{
    private long _given;

    public override bool IsItemStillValid => item.MaxAmount == 0 || _given < item.MaxAmount;

    public override bool GenerateReward(Reward reward, KeyBudget budget)
    {
        var maxAmount = Currency.Multiply(budget.Left, item.ConversionRate, RoundingMethod.Floor);
        if (item.MaxAmount > 0)
            maxAmount = Math.Min(maxAmount, item.MaxAmount - _given);
        if (maxAmount <= 0)
            return false;
        var amount = (long)MathF.Round(GameRandom.Shared.NextFloat(0, 1) * maxAmount);
        _given += amount;
        reward.AddCurrency(new Currency(item.Key, amount));
        budget.Left -= Currency.Divide(amount, item.ConversionRate);
        return true;
    }
}
