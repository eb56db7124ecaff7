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

        IAPWatcher Watch(StoreProductCategory category) =>
            new(store, product => product.Category == category && product.GameProductName == properties.GameProductName);
    }

    /// <summary>Raised when a sale begins, ends, or can be shown. New lists of the store concern all packs, so the manager follows them.</summary>
    public event Action<BuildingPack>? AvailabilityChangedEvent;

    public BuildingPackType BuildingPackType => _properties.BuildingPackType;

    public BuildingPackAssetSettings AssetSettings => BuildingPackAssetCollection.GetAsset(BuildingPackType);

    public bool IsNew => _properties.IsNew;

    public string Group => _properties.Group;

    public int SortOrder { get; }

    /// <summary>The running sale of this pack; null if there is none.</summary>
    public BuildingPackSaleLiveOpsEvent? BuildingPackSaleLiveOpsEvent => _saleQuery.RunningEvent as BuildingPackSaleLiveOpsEvent;

    public bool IsOnSale => BuildingPackSaleLiveOpsEvent?.Assets != null && GetStoreProduct(isOnSale: true) != null;

    public bool CanShowNormalProduct => _properties.Enabled && GetStoreProduct(isOnSale: false) != null;

    public bool CanShowSaleProduct => IsOnSale && GetStoreProduct(isOnSale: false) != null;

    public bool IsAvailable => CanShowNormalProduct || CanShowSaleProduct;

    /// <summary>Whether a sale is running whose asset pack hasn't been loaded yet.</summary>
    public bool IsLoadingSale => BuildingPackSaleLiveOpsEvent != null && !IsOnSale;

    /// <summary>By what share the sale shortens the waiting time; 0 if the pack has no waiting time.</summary>
    public decimal SalePercentage =>
        GetStoreProduct(isOnSale: false) is { DollarPrice: > 0 and var price } && GetStoreProduct(isOnSale: true) is { } sale
            ? 1 - (sale.DollarPrice / price)
            : 0;

    /// <summary>Gets the product for sales or the usual one; null while the store doesn't offer it.</summary>
    public KORV2StoreProduct? GetStoreProduct(bool isOnSale) => (isOnSale ? _saleProduct : _product).StoreProduct;

    private void FollowSale()
    {
        _saleEvent?.AssetsLoadedEvent -= OnAssetsLoaded;
        _saleEvent?.LiveOpsEventExpiredEvent -= OnExpired;
        _saleEvent = _saleQuery.ActiveEvent as BuildingPackSaleLiveOpsEvent;
        _saleEvent?.AssetsLoadedEvent += OnAssetsLoaded;
        _saleEvent?.LiveOpsEventExpiredEvent += OnExpired;
        AvailabilityChangedEvent?.Invoke(this);
    }

    private void OnAssetsLoaded() => AvailabilityChangedEvent?.Invoke(this);

    // The query keeps the event until its end has been announced, but the sale is over now.
    private void OnExpired(LiveOpsEvent sale) => AvailabilityChangedEvent?.Invoke(this);
}
