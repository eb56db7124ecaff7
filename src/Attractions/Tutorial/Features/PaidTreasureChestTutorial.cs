using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>The player has keys enough for a chest. Until he has opened one, it comes again when he has gathered enough for another.</summary>
[Tutorial(TutorialType.PaidTreasureChest)]
public sealed class PaidTreasureChestTutorial : TreasureChestTutorial
{
    private readonly ShownForCurrencyBalances _shown;

    public PaidTreasureChestTutorial(TutorialDependencies dependencies)
        : base(dependencies) =>
        _shown = new ShownForCurrencyBalances(dependencies.Storage.GetStorageDict(ShownForCurrencyBalances.StorageKey));

    protected override bool IsTracked => false;

    protected override bool IsRepeatable => true;

    protected override bool HasMetSoftStartRequirements => !HasOpenedOne && FindChest() != null;

    protected override bool HasOpenableChest => Chests.HasOpenablePaidChest;

    private bool HasOpenedOne =>
        Game.GameStats.NumberOfSilverChestsOpened.Value + Game.GameStats.NumberOfGoldChestsOpened.Value
        + Game.GameStats.NumberOfDiamondChestsOpened.Value > 0;

    protected override TreasureChestType? FindChest()
    {
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (!Chests.CanOpenChest(type) || Chests.GetTreasureChest(type)?.Properties.Cost is not { } cost)
                continue;
            if (_shown.Find(type, cost.ToCurrencyType()) is not { } shown || Game.Balance.GetValue(cost.Name) - shown >= cost.Value)
                return type;
        }
        return null;
    }

    // Also for whoever doesn't want to see it: otherwise it would be back at once.
    protected override void Complete()
    {
        base.Complete();
        if (Chests.GetTreasureChest(TreasureChest)?.Properties.Cost is { } cost)
            _shown.Set(TreasureChest, cost.ToCurrencyType(), Game.Balance.GetValue(cost.Name));
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(ShownForCurrencyBalances.StorageKey, _shown);
    }
}
