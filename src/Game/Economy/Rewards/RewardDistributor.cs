using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A saved queue of rewards to be paid, so that none is lost if the game ends before.</summary>
public sealed class RewardDistributor(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings) : IStorable
{
    private const string PendingRewardsKey = "PendingRewards";

    private readonly Queue<PendingReward> _pendingRewards =
        new(storage.GetModels(PendingRewardsKey, node => new PendingReward(node, buildings)));

    private Payment? _payment;

    public event Action? PendingRewardAddedEvent;

    /// <param name="xpMultiplier">Applied to the experience in the reward.</param>
    /// <param name="earnSource">The object of the game that gave the reward, from which its pictures fly.</param>
    public void AddPendingReward(
        Reward reward, BuildingObtainSource source, CurrenciesEarnedReason reason, decimal xpMultiplier = 1, object? earnSource = null)
    {
        _pendingRewards.Enqueue(new PendingReward(reward, source, reason, xpMultiplier, earnSource));
        PayPendingRewards();
        PendingRewardAddedEvent?.Invoke();
    }

    /// <summary>
    /// Called when everything that receives rewards has been created. Pays the waiting rewards, and from then on each new one at once.
    /// </summary>
    /// <param name="findEventWarehouse">Returns null while there is no event island.</param>
    public void BeginPaying(
        Balance balance, RoadsManager roads, IBuildingWarehouseManager<BuildingProperties> warehouse,
        Func<IBuildingWarehouseManager<EventIslandBuildingProperties>?> findEventWarehouse)
    {
        _payment = new Payment(balance, roads, warehouse, findEventWarehouse);
        PayPendingRewards();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(PendingRewardsKey, _pendingRewards.ToArray());
        return storage;
    }

    // The oldest comes first. A reward can cause new ones.
    private void PayPendingRewards()
    {
        while (_payment is { } payment && _pendingRewards.TryDequeue(out var pending))
        {
            foreach (var building in pending.Reward.Buildings)
                SaveBuilding(building, pending, payment);
            foreach (var road in pending.Reward.Roads)
                payment.Roads.UnlockRoadType(road);
            var currencies = new Currencies(pending.Reward.Currencies)
                .RemoveAllUnregistered(payment.Balance)
                .Multiply(CurrencyType.XP, pending.XpMultiplier);
            payment.Balance.EarnCurrencies(currencies, pending.CurrenciesEarnedReason, new FlyingCurrenciesData(pending.EarnSource));
        }
    }

    private static void SaveBuilding(BuildingReward building, PendingReward pending, Payment payment)
    {
        // Buildings of an event that has ended are dropped.
        if (building.BuildingProperties is BuildingProperties properties)
            Save(payment.Warehouse, properties);
        else if (building.BuildingProperties is EventIslandBuildingProperties eventProperties && payment.FindEventWarehouse() is { } eventWarehouse)
            Save(eventWarehouse, eventProperties);

        void Save<T>(IBuildingWarehouseManager<T> place, T saved)
            where T : class, IBuildingProperties =>
            place.SaveBuilding(
                saved, building.BuildingImageData.AccessoryIndex, level: 0, isNew: true, pending.BuildingObtainSource, pending.EarnSource);
    }

    private sealed record Payment(
        Balance Balance, RoadsManager Roads, IBuildingWarehouseManager<BuildingProperties> Warehouse,
        Func<IBuildingWarehouseManager<EventIslandBuildingProperties>?> FindEventWarehouse);
}
