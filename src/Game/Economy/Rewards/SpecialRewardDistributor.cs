using Harborside.Game.Buildings;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;

namespace Harborside.Game.Economy;

/// <summary>
/// Pays out pending rewards as soon as they come, and turns currencies that stand for something else into just that: chests, cranes and
/// levels may be earned like money.
/// </summary>
public sealed class SpecialRewardDistributor
{
    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly IReadOnlyList<(CurrencyType Type, Action<long> Apply)> _effects;

    public SpecialRewardDistributor(
        Balance balance, XPLevel level, CraneManager cranes, TreasureChestManager chests, RewardDistributor rewardDistributor,
        IBuildingWarehouseManager<BuildingProperties> warehouse, EventIslandEventManager eventIsland, RoadsManager roads)
    {
        _balance = balance;
        _level = level;
        _effects =
        [
            .. Enum.GetValues<TreasureChestType>().Where(_ => chests.IsReady).Select(Chest),
            (CurrencyType.Crane, amount => cranes.AddCranes((int)amount)),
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

        void ReceivePendingRewards() => rewardDistributor.ReceivePendingRewards(balance, eventIsland, roads, warehouse);

        (CurrencyType, Action<long>) Chest(TreasureChestType type) =>
            (type.ToCurrencyType(), amount => chests.EarnTreasureChest(type, (int)amount));

        (CurrencyType, Action<long>) TemporaryCrane(CurrencyType type) =>
            (type, amount => cranes.AddTemporaryCranes((int)Math.Min(amount, int.MaxValue), type));
    }

    // Each currency is gone before its effect shows. So it does no harm that the effect may earn something and lead here again.
    private void ConvertSpecialCurrencies()
    {
        foreach (var (type, apply) in _effects)
        {
            if (_balance.GetCurrency(type) is not { Value: > 0 } currency)
                continue;
            _balance.SpendCurrencies(currency, CurrenciesSpentReason.SpecialReward, success =>
            {
                if (success)
                    apply(currency.Value);
            });
        }
    }

    private void EarnLevels(decimal levels) =>
        _balance.EarnCurrencies(Currency.XPCurrency(_level.ConvertLevelsUpToXP(levels)), CurrenciesEarnedReason.LevelUpCurrency);
}
