using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>The player has keys enough for a chest. Until he has bought one, it comes again when he has gathered enough for another.</summary>
[Tutorial(TutorialType.PaidTreasureChest)]
public sealed class PaidTreasureChestTutorial : TreasureChestTutorial
{
    private const string HasBoughtOneKey = "HasBoughtOne";

    private readonly ShownForCurrencyBalances _shown;
    private bool _hasBoughtOne;

    public PaidTreasureChestTutorial(TutorialDependencies dependencies)
        : base(dependencies)
    {
        _shown = new ShownForCurrencyBalances(dependencies.Storage.GetStorageDict(ShownForCurrencyBalances.StorageKey));

        // Older saves only know how many were opened.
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
            if (_shown.Find(type, cost.ToCurrencyType()) is not { } shown || Game.Balance.GetValue(cost.Name) - shown >= cost.Value)
                return type;
        }
        return null;
    }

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
        storage.Set(HasBoughtOneKey, _hasBoughtOne);
    }
}
