using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Which servers may start sales of all packs of a currency. The names are used in the game data.</summary>
[Flags]
public enum SaleSource
{
    None = 0,
    HaldenServer = 1,
    LiveOps = 2,
    Any = 3,
}

[BalancePropertyClass("multiCurrencyIAPSales", IsBaseKey = true)]
public sealed class MultiCurrencyIAPSaleEventTriggerProperties(IPropertyDictionary properties)
    : IPropertyGroup<MultiCurrencyIAPSaleEventTriggerProperties>
{
    [BalanceProperty("saleSource")]
    public PersistentProperty<SaleSource> SaleSource { get; } = properties.GetPersistentProperty<SaleSource>("saleSource");

    public static MultiCurrencyIAPSaleEventTriggerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("multiCurrencyIAPSales"));
}
