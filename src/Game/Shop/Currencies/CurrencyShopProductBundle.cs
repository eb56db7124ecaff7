using Harborside.Game.Economy;

namespace Harborside.Game.Shop;

/// <summary>A pack of the shop and the product behind it.</summary>
/// <param name="Index">Its place among the packs of its currency, from the smallest on.</param>
public sealed record CurrencyShopProductBundle(KORV2StoreProduct ActiveProduct, int Index, bool IsNew)
{
    public Currency NormalCurrency => ActiveProduct.Currencies.First();
}
