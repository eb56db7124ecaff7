namespace Harborside.Game.Shop;

/// <summary>Turns delivered products into goods.</summary>
public interface IProductConsumer
{
    bool CanConsumeProduct(KORV2StoreProduct product);

    /// <param name="onConsumed">Called when the goods are safe; until then the store delivers the product again.</param>
    void TryConsumeProduct(KORV2StoreProduct product, Action onConsumed);
}
