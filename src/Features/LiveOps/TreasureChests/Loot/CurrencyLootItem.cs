using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Any amount of a currency that the keys can buy.</summary>
public sealed class CurrencyLootItem(TreasureChestCurrencyItemProperties item) : LootItem
{
    private long _given;

    public override bool IsItemStillValid => item.MaxAmount == 0 || _given < item.MaxAmount;

    public override bool GenerateReward(Reward reward, KeyBudget budget)
    {
        var most = Currency.Multiply(budget.Left, item.ConversionRate, RoundingMethod.Floor);
        if (item.MaxAmount > 0)
            most = Math.Min(most, item.MaxAmount - _given);
        if (most <= 0)
            return false;
        var amount = (long)MathF.Round(GameRandom.Shared.NextFloat(0, 1) * most);
        _given += amount;
        reward.AddCurrency(new Currency(item.Key, amount));
        budget.Left -= Currency.Divide(amount, item.ConversionRate);
        return true;
    }
}
