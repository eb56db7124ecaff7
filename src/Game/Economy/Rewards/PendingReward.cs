using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A reward that was granted but not yet paid out.</summary>
/// <param name="EarnSource">The object of the game that gave the reward, from which its pictures fly. Not saved.</param>
public sealed record PendingReward(
    Reward Reward,
    BuildingObtainSource BuildingObtainSource,
    CurrenciesEarnedReason CurrenciesEarnedReason,
    decimal XpMultiplier,
    object? EarnSource) : IStorable
{
    private const string RewardKey = "Reward";
    private const string WarehouseSourceKey = "WarehouseSource";
    private const string CurrenciesEarnedReasonKey = "CurrenciesEarnedReason";
    private const string XpMultiplierKey = "XpMultiplier";

    public PendingReward(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings)
        : this(
            new Reward(storage.GetStorageDict(RewardKey), buildings),
            storage.GetEnum(WarehouseSourceKey, BuildingObtainSource.Unknown),
            storage.GetEnum(CurrenciesEarnedReasonKey, CurrenciesEarnedReason.Unknown),
            storage.Get(XpMultiplierKey, 1m),
            EarnSource: null)
    {
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(RewardKey, Reward);
        storage.SetEnum(WarehouseSourceKey, BuildingObtainSource);
        storage.SetEnum(CurrenciesEarnedReasonKey, CurrenciesEarnedReason);
        storage.Set(XpMultiplierKey, XpMultiplier);
        return storage;
    }
}
