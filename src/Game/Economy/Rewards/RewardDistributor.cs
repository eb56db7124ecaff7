using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A saved queue of rewards to be paid, so that none is lost if the game ends before.</summary>
public sealed class RewardDistributor(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings) : IStorable
{
    private const string PendingRewardsKey = "PendingRewards";

    private readonly Queue<PendingReward> _pendingRewards =
        new(storage.GetModels(PendingRewardsKey, node => new PendingReward(node, buildings)));

    public event Action? PendingRewardAddedEvent;

    /// <param name="xpMultiplier">Applied to the experience in the reward.</param>
    /// <param name="earnSource">The object of the game that gave the reward, from which its pictures fly.</param>
    public void AddPendingReward(
        Reward reward, BuildingObtainSource source, CurrenciesEarnedReason reason, decimal xpMultiplier = 1, object? earnSource = null)
    {
        _pendingRewards.Enqueue(new PendingReward(reward, source, reason, xpMultiplier, earnSource));
        PendingRewardAddedEvent?.Invoke();
    }

    /// <summary>Pays all waiting rewards, the oldest first. A reward can cause new ones, which are paid as well.</summary>
    /// <param name="getEventIslands">Called only for buildings of an event island.</param>
    public void ReceivePendingRewards(
        Balance balance, Func<IEventIslands> getEventIslands, RoadsManager roads, IBuildingWarehouseManager<BuildingProperties> warehouse)
    {
        while (_pendingRewards.TryDequeue(out var pending))
        {
            foreach (var building in pending.Reward.Buildings)
                SaveBuilding(building, pending, warehouse, getEventIslands);
            foreach (var road in pending.Reward.Roads)
                roads.UnlockRoadType(road);
            var currencies = new Currencies(pending.Reward.Currencies)
                .RemoveAllUnregistered(balance)
                .Multiply(CurrencyType.XP, pending.XpMultiplier);
            balance.EarnCurrencies(currencies, pending.CurrenciesEarnedReason, new FlyingCurrenciesData(
                pending.EarnSource, currenciesEarnedReason: pending.CurrenciesEarnedReason));
        }
    }

    public StorageDictionary Serialize()
    {
        storage.Set(PendingRewardsKey, _pendingRewards.ToArray());
        return storage;
    }

    private static void SaveBuilding(
        BuildingReward building, PendingReward pending, IBuildingWarehouseManager<BuildingProperties> warehouse,
        Func<IEventIslands> getEventIslands)
    {
        // Buildings of an event that has ended are dropped.
        if (building.BuildingProperties is BuildingProperties properties)
            Save(warehouse, properties);
        else if (building.BuildingProperties is EventIslandBuildingProperties eventProperties
            && getEventIslands().BuildingWarehouseManager is { } eventWarehouse)
            Save(eventWarehouse, eventProperties);

        void Save<T>(IBuildingWarehouseManager<T> place, T saved)
            where T : class, IBuildingProperties =>
            place.SaveBuilding(
                saved, building.BuildingImageData.AccessoryIndex, level: 0, isNew: true, pending.BuildingObtainSource, pending.EarnSource);
    }
}
