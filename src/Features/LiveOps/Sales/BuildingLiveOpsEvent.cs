using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Base of the sales of new buildings and of upgrades.</summary>
public abstract class BuildingLiveOpsEvent : LiveOpsEvent, IDiscountEvent
{
    private const string ActiveDiscountTypeKey = "ActiveDiscountType";
    private const string DiscountMultiplierKey = "DiscountMultiplier";

    protected BuildingLiveOpsEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, DiscountType discountType, decimal discountMultiplier)
        : base(settings, dependencies) =>
        (ActiveDiscountType, DiscountMultiplier) = (discountType, Math.Clamp(discountMultiplier, 0.1m, 1));

    protected BuildingLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        ActiveDiscountType = storage.GetEnum(ActiveDiscountTypeKey, DiscountType.PurchasePrice);
        DiscountMultiplier = storage.Get(DiscountMultiplierKey, 1m);
    }

    /// <summary>Which of the two prices of a building are reduced.</summary>
    [Flags]
    public enum DiscountType
    {
        All = -1,
        None = 0,
        PurchasePrice = 1,
        InstantPrice = 2,
        PurchaseAndInstantPrice = 3,
    }

    public DiscountType ActiveDiscountType { get; }

    public decimal DiscountMultiplier { get; }

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is BuildingLiveOpsEvent sale
        && (sale.ActiveDiscountType, sale.DiscountMultiplier) == (ActiveDiscountType, DiscountMultiplier);

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveDiscountTypeKey, ActiveDiscountType);
        storage.Set(DiscountMultiplierKey, DiscountMultiplier);
        return storage;
    }
}
