using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Points to a treasure chest that the player can buy with keys. The tutorial is repeated each time they have collected enough keys for
/// another chest.
/// </summary>
[Tutorial(TutorialType.PaidTreasureChest)]
public sealed class PaidTreasureChestTutorial : TreasureChestTutorial
{
    private readonly ShownForCurrencyBalances _shownBalances;

    public PaidTreasureChestTutorial(TutorialDependencies dependencies)
        : base(dependencies) =>
        _shownBalances = new ShownForCurrencyBalances(dependencies.Storage.GetStorageDict(ShownForCurrencyBalances.StorageKey));

    protected override bool IsTracked => false;

    protected override bool IsRepeatable => true;

    protected override bool HasMetSoftStartRequirements => FindChest() != null;

    protected override bool HasOpenableChest => Chests.HasOpenablePaidChest;

    public override void OnGameStarted()
    {
        base.OnGameStarted();

        // Keys that were spent on a chest don't count against those that the player collects afterwards.
        Chests.ChestPurchasedWithKeysEvent += type =>
        {
            if (_shownBalances.ChestTypeHasCurrencies(type) && Chests.GetTreasureChest(type)?.Properties.Cost is { } cost)
                _shownBalances[type, cost.ToCurrencyType()] -= cost.Value;
        };
    }

    protected override TreasureChestType? FindChest()
    {
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (Chests.CanOpenChest(type) && Chests.GetTreasureChest(type)?.Properties.Cost is { } cost
                && Game.Balance.GetValue(cost.Name) - _shownBalances[type, cost.ToCurrencyType()] >= cost.Value)
            {
                return type;
            }
        }
        return null;
    }

    // The tutorial begins again for the next chest for which the player has enough keys, unless they have skipped it.
    protected override void Complete(bool isSkipped)
    {
        base.Complete(isSkipped);
        foreach (var type in TreasureChestManager.PaidChestTypes.Where(type => type == TreasureChest || (isSkipped && Chests.CanOpenChest(type))))
        {
            if (Chests.GetTreasureChest(type)?.Properties.Cost is { } cost)
                _shownBalances[type, cost.ToCurrencyType()] = Game.Balance.GetValue(cost.Name);
        }
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(ShownForCurrencyBalances.StorageKey, _shownBalances);
    }
}
