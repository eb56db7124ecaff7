namespace Harborside.Game.Economy;

/// <summary>Turns currencies that stand for something else into just that: chests, cranes and levels may be earned like money.</summary>
public sealed class SpecialRewardDistributor
{
    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly List<(CurrencyType Type, Action<long> Apply)> _effects;

    public SpecialRewardDistributor(Balance balance, XPLevel level, CraneManager cranes)
    {
        _balance = balance;
        _level = level;
        _effects =
        [
            (CurrencyType.Crane, amount => cranes.AddCranes((int)Math.Min(amount, int.MaxValue))),
            TemporaryCrane(CurrencyType.Crane12h),
            TemporaryCrane(CurrencyType.Crane18h),
            TemporaryCrane(CurrencyType.Crane24h),
            TemporaryCrane(CurrencyType.Crane48h),
            TemporaryCrane(CurrencyType.Crane72h),
            (CurrencyType.LevelUp, amount => EarnLevels(amount)),
            (CurrencyType.LevelPercentage, amount => EarnLevels(amount / 100m)),
        ];
        ConvertSpecialCurrencies();
        balance.CurrenciesEarnedEvent += (_, _) => ConvertSpecialCurrencies();

        (CurrencyType, Action<long>) TemporaryCrane(CurrencyType type) =>
            (type, amount => cranes.AddTemporaryCranes((int)Math.Min(amount, int.MaxValue), type));
    }

    /// <summary>Says what a currency stands for. What the player was given of it so far waits in his balance, and takes effect now.</summary>
    public void AddEffect(CurrencyType type, Action<long> apply)
    {
        _effects.Add((type, apply));
        ConvertSpecialCurrencies();
    }

    // Each currency is gone before its effect shows. So it does no harm that the effect may earn something and lead here again.
    private void ConvertSpecialCurrencies()
    {
        for (var index = 0; index < _effects.Count; index++)
        {
            var (type, apply) = _effects[index];
            if (_balance.GetCurrency(type) is not { Value: > 0 } currency)
                continue;
            if (_balance.SpendCurrencies(currency, CurrenciesSpentReason.SpecialReward) is PurchaseResult.Paid)
                apply(currency.Value);
        }
    }

    private void EarnLevels(decimal levels) =>
        _balance.EarnCurrencies(Currency.XPCurrency(_level.ConvertLevelsUpToXP(levels)), CurrenciesEarnedReason.LevelUpCurrency);
}
