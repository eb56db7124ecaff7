using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A saved queue through which rewards are paid out, so that none is lost when the game ends before.</summary>
public sealed class RewardDistributor(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings) : IStorable
{
    private const string PendingRewardsKey = "PendingRewards";

    private readonly Queue<PendingReward> _pendingRewards =
        new(storage.GetModels(PendingRewardsKey, node => new PendingReward(node, buildings)));

    public event Action? PendingRewardAddedEvent;

    /// <param name="xpMultiplier">Applied to the experience in the reward.</param>
    /// <param name="earnSource">The object of the game that gave it, from which its pictures fly.</param>
    public void AddPendingReward(
        Reward reward, BuildingObtainSource source, CurrenciesEarnedReason reason, decimal xpMultiplier = 1, object? earnSource = null)
    {
        _pendingRewards.Enqueue(new PendingReward(reward, source, reason, xpMultiplier, earnSource));
        PendingRewardAddedEvent?.Invoke();
    }

    /// <summary>Pays out everything, the oldest first. A reward may bring about new ones, or another call.</summary>
    public void ReceivePendingRewards(
        Balance balance, IBuildingWarehouseManager<EventIslandBuildingProperties>? eventWarehouse, RoadsManager roads,
        IBuildingWarehouseManager<BuildingProperties> warehouse)
    {
        while (_pendingRewards.TryDequeue(out var pending))
        {
            foreach (var building in pending.Reward.Buildings)
                SaveBuilding(building, pending, eventWarehouse, warehouse);
            foreach (var road in pending.Reward.Roads)
                roads.UnlockRoadType(road);
            var currencies = new Currencies(pending.Reward.Currencies)
                .RemoveAllUnregistered(balance)
                .Multiply(CurrencyType.XP, pending.XpMultiplier);
            balance.EarnCurrencies(currencies, pending.CurrenciesEarnedReason, new FlyingCurrenciesData(pending.EarnSource));
        }
    }

    public StorageDictionary Serialize()
    {
        storage.Set(PendingRewardsKey, _pendingRewards.ToArray());
        return storage;
    }

    private static void SaveBuilding(
        BuildingReward building, PendingReward pending, IBuildingWarehouseManager<EventIslandBuildingProperties>? eventWarehouse,
        IBuildingWarehouseManager<BuildingProperties> warehouse)
    {
        // Buildings of an event that has ended are gone.
        if (building.BuildingProperties is BuildingProperties properties)
            Save(warehouse, properties);
        else if (building.BuildingProperties is EventIslandBuildingProperties eventProperties && eventWarehouse != null)
            Save(eventWarehouse, eventProperties);

        void Save<T>(IBuildingWarehouseManager<T> place, T saved)
            where T : class, IBuildingProperties =>
            place.SaveBuilding(
                saved, building.BuildingImageData.AccessoryIndex, level: 0, isNew: true, pending.BuildingObtainSource, pending.EarnSource);
    }
}
