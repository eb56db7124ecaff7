namespace Harborside.Game.Shop;

/// <summary>Follows a product that a new list of the store may add, replace or withdraw.</summary>
public sealed class IAPWatcher
{
    private readonly IAPStore _store;
    private readonly Predicate<KORV2StoreProduct> _predicate;

    public IAPWatcher(IAPStore store, Predicate<KORV2StoreProduct> predicate)
    {
        (_store, _predicate) = (store, predicate);
        store.InitializedEvent += Update;
        Update();
    }

    /// <summary>Raised after each new list, even if the product is the same.</summary>
    public event Action? StoreProductChangedEvent;

    /// <summary>The product, or null while the store doesn't offer it.</summary>
    public KORV2StoreProduct? StoreProduct { get; private set; }

    public void Release() => _store.InitializedEvent -= Update;

    private void Update()
    {
        StoreProduct = _store.Catalog.FindProduct(_predicate);
        StoreProductChangedEvent?.Invoke();
    }
}
