namespace Harborside.Game.Shop;

/// <summary>Gives the content of store products to the player.</summary>
public interface IProductConsumer
{
    bool CanConsumeProduct(KORV2StoreProduct product);

    /// <param name="onConsumed">Called when the player has received the content. Until then the store delivers the product again.</param>
    void TryConsumeProduct(KORV2StoreProduct product, Action onConsumed);
}
