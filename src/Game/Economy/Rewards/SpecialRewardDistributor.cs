using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>
/// Pays rewards as soon as they are granted, and converts currencies that stand for something else, such as chests, cranes and levels.
/// </summary>
public sealed class SpecialRewardDistributor
{
    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly List<(CurrencyType Type, Action<long> Apply)> _effects;
    private int _addedEffects;

    public SpecialRewardDistributor(
        Balance balance, XPLevel level, CraneManager cranes, RewardDistributor rewardDistributor, Func<IEventIslands> getEventIslands, RoadsManager roads,
        IBuildingWarehouseManager<BuildingProperties> warehouse)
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
        rewardDistributor.PendingRewardAddedEvent += ReceivePendingRewards;
        ReceivePendingRewards();
        ConvertSpecialCurrencies();
        balance.CurrenciesEarnedEvent += (_, _) => ConvertSpecialCurrencies();

        void ReceivePendingRewards() => rewardDistributor.ReceivePendingRewards(balance, getEventIslands, roads, warehouse);

        (CurrencyType, Action<long>) TemporaryCrane(CurrencyType type) =>
            (type, amount => cranes.AddTemporaryCranes((int)Math.Min(amount, int.MaxValue), type));
    }

    /// <summary>
    /// Registers what a currency stands for, such as a chest. Amounts that the player has already received are converted now. Added effects are applied before
    /// those of this class.
    /// </summary>
    public void AddEffect(CurrencyType type, Action<long> apply)
    {
        _effects.Insert(_addedEffects++, (type, apply));
        ConvertSpecialCurrencies();
    }

    /// <summary>Gives the player chests directly, without the currency that stands for them.</summary>
    public void EarnTreasureChests(TreasureChestType type, long amount) => Apply(type.ToCurrencyType(), amount);

    /// <summary>Gives the player temporary cranes directly, without the currency that stands for them.</summary>
    public void EarnTemporaryCranes(CurrencyType type, long amount) => Apply(type, amount);

    private void Apply(CurrencyType type, long amount) => _effects.Find(effect => effect.Type == type).Apply?.Invoke(amount);

    // Each currency is spent before its effect is applied. So it does no harm if the effect earns currencies and calls this method again.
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
