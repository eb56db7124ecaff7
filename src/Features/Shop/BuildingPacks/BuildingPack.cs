using Harborside.Game.LiveOps;

namespace Harborside.Game.Shop;

/// <summary>A pack of buildings in the shop. During its sale, the waiting time is shorter.</summary>
public sealed class BuildingPack
{
    private readonly BuildingPackProperties _properties;
    private readonly IAPWatcher _product, _saleProduct;
    private readonly LiveOpsEventQuery _saleQuery;
    private BuildingPackSaleLiveOpsEvent? _saleEvent;

    public BuildingPack(BuildingPackProperties properties, LiveOpsEventQueryManager queryManager, IAPStore store, int sortOrder)
    {
        (_properties, SortOrder) = (properties, sortOrder);
        (_product, _saleProduct) = (Watch(StoreProductCategory.BuildingPack), Watch(StoreProductCategory.BuildingPackSale));
        _saleQuery = queryManager.GetQuery(liveOpsEvent =>
            liveOpsEvent is BuildingPackSaleLiveOpsEvent { Properties: { } sale } && sale.BuildingPackType == BuildingPackType);
        _saleQuery.ActiveEventChangedEvent += _ => FollowSale();
        FollowSale();

        IAPWatcher Watch(StoreProductCategory category)
        {
            var watcher = new IAPWatcher(store, product => product.Category == category && product.GameProductName == properties.GameProductName);
            watcher.StoreProductChangedEvent += () => AvailabilityChangedEvent?.Invoke();
            return watcher;
        }
    }

    public event Action? AvailabilityChangedEvent;

    public BuildingPackType BuildingPackType => _properties.BuildingPackType;

    public BuildingPackAssetSettings AssetSettings => BuildingPackAssetCollection.GetAsset(BuildingPackType);

    public bool IsNew => _properties.IsNew;

    public string Group => _properties.Group;

    public int SortOrder { get; }

    public KORV2StoreProduct? StoreProduct => _product.StoreProduct;

    public KORV2StoreProduct? SaleStoreProduct => _saleProduct.StoreProduct;

    /// <summary>The running sale of this pack; null if there is none.</summary>
    public BuildingPackSaleLiveOpsEvent? BuildingPackSaleLiveOpsEvent => _saleQuery.RunningEvent as BuildingPackSaleLiveOpsEvent;

    public bool IsOnSale => BuildingPackSaleLiveOpsEvent?.Assets != null && SaleStoreProduct != null;

    public bool IsAvailable => StoreProduct != null && (_properties.Enabled || IsOnSale);

    /// <summary>Whether a sale is running whose asset pack hasn't been loaded yet.</summary>
    public bool IsLoadingSale => BuildingPackSaleLiveOpsEvent != null && !IsOnSale;

    /// <summary>By what share the sale shortens the waiting time; 0 if the pack has no waiting time.</summary>
    public decimal SalePercentage =>
        StoreProduct is { DollarPrice: > 0 and var price } && SaleStoreProduct != null ? 1 - (SaleStoreProduct.DollarPrice / price) : 0;

    private void FollowSale()
    {
        _saleEvent?.AssetsLoadedEvent -= OnAssetsLoaded;
        _saleEvent?.LiveOpsEventExpiredEvent -= OnExpired;
        _saleEvent = _saleQuery.ActiveEvent as BuildingPackSaleLiveOpsEvent;
        _saleEvent?.AssetsLoadedEvent += OnAssetsLoaded;
        _saleEvent?.LiveOpsEventExpiredEvent += OnExpired;
        AvailabilityChangedEvent?.Invoke();
    }

    private void OnAssetsLoaded() => AvailabilityChangedEvent?.Invoke();

    // The query keeps the event until its end has been announced, but the sale is over now.
    private void OnExpired(LiveOpsEvent sale) => AvailabilityChangedEvent?.Invoke();
}
