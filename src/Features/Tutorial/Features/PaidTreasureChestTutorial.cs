using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Points to a treasure chest that the player can buy with keys. Until they have bought one, the tutorial is repeated each time they have
/// collected enough keys for another chest.
/// </summary>
[Tutorial(TutorialType.PaidTreasureChest)]
public sealed class PaidTreasureChestTutorial : TreasureChestTutorial
{
    private const string HasBoughtOneKey = "HasBoughtOne";

    private readonly ShownForCurrencyBalances _shownBalances;
    private bool _hasBoughtOne;

    public PaidTreasureChestTutorial(TutorialDependencies dependencies)
        : base(dependencies)
    {
        _shownBalances = new ShownForCurrencyBalances(dependencies.Storage.GetStorageDict(ShownForCurrencyBalances.StorageKey));

        // Older saves don't have this key, but the number of opened chests.
        _hasBoughtOne = dependencies.Storage.Get(HasBoughtOneKey, HasOpenedOne);
    }

    protected override bool IsTracked => false;

    protected override bool IsRepeatable => true;

    protected override bool HasMetSoftStartRequirements => !_hasBoughtOne && FindChest() != null;

    protected override bool HasOpenableChest => Chests.HasOpenablePaidChest;

    private bool HasOpenedOne =>
        Game.GameStats.NumberOfSilverChestsOpened.Value + Game.GameStats.NumberOfGoldChestsOpened.Value
        + Game.GameStats.NumberOfDiamondChestsOpened.Value > 0;

    public override void OnGameStarted()
    {
        base.OnGameStarted();
        Chests.ChestPurchasedWithKeysEvent += _ => _hasBoughtOne = true;
    }

    protected override TreasureChestType? FindChest()
    {
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (!Chests.CanOpenChest(type) || Chests.GetTreasureChest(type)?.Properties.Cost is not { } cost)
                continue;
            if (_shownBalances.Find(type, cost.ToCurrencyType()) is not { } shown || Game.Balance.GetValue(cost.Name) - shown >= cost.Value)
                return type;
        }
        return null;
    }

    protected override void Complete()
    {
        base.Complete();
        if (Chests.GetTreasureChest(TreasureChest)?.Properties.Cost is { } cost)
            _shownBalances.Set(TreasureChest, cost.ToCurrencyType(), Game.Balance.GetValue(cost.Name));
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(ShownForCurrencyBalances.StorageKey, _shownBalances);
        storage.Set(HasBoughtOneKey, _hasBoughtOne);
    }
}
