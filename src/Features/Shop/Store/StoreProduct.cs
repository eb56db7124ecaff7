using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

public enum IAPType
{
    Unknown = -1,
    Consumable = 0,
    Subscription = 1,
}

/// <summary>A product as a list of the store describes it.</summary>
public abstract class StoreProduct
{
    public string Identifier => Storage.Get("ProductIdentifier", "unknown");

    /// <summary>Whether the store still offers the product.</summary>
    public bool Available
    {
        get => Storage.Get("Available", false);
        set => Storage.Set("Available", value);
    }

    public string Title => Storage.Get("ProductTitle", "");

    public string Description => Storage.Get("ProductDescription", "");

    /// <summary>The price in the currency of <see cref="CurrencyCode"/>.</summary>
    public decimal Price => Storage.Get("ProductPrice", 0m);

    public string CurrencyCode => Storage.Get("ProductCurrencyCode", "");

    public string FormattedPrice => Storage.Get("ProductFormattedPrice", "");

    public decimal DollarPrice => Storage.Get("ProductDollarPrice", 0m);

    public decimal EuroPrice => Storage.Get("ProductEuroPrice", 0m);

    /// <summary>All fields of the list that this class doesn't know.</summary>
    public IReadOnlyDictionary<string, string> CustomProperties => Storage.GetDictionary<string>("CustomProperties");

    public IAPType Type => Storage.GetEnum("Type", IAPType.Consumable);

    protected StorageDictionary Storage { get; set; } = new();

    public override string ToString() => $"[StoreProduct: {Identifier}; Available: {Available}]";
}
