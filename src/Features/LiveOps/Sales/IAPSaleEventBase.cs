using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>Base of the sales in which store products are delivered sooner or contain more.</summary>
public abstract class IAPSaleEventBase : LiveOpsEvent
{
    protected IAPSaleEventBase(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies)
        : base(settings, dependencies)
    {
    }

    protected IAPSaleEventBase(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    public abstract bool IsRelevantForStoreProduct(KORV2StoreProduct product);

    public abstract bool IsRelevantForCurrency(CurrencyType type);

    public abstract bool IsRelevantForCategory(StoreProductCategory category);
}
