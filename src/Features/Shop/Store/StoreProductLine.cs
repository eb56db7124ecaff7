using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A row with a store product that would help the player now.</summary>
public sealed class StoreProductLine : Component
{
    private readonly Game _game;
    private readonly Image _icon = Build.Icon("", 64);

    /// <param name="text">Describes the product.</param>
    public StoreProductLine(Game game, UIText text)
    {
        _game = game;
        Build.Line(_icon, Build.Column(0, Build.Strong(text), IAPButton.Terms), IAPButton.AtLeast(220)).Object.Add(this);
    }

    public IAPButton IAPButton { get; } = new();

    /// <param name="product">The product; null hides the row.</param>
    /// <param name="onConsumed">Called when the player has received the content of the product.</param>
    public void Initialize(KORV2StoreProduct? product, Action onConsumed)
    {
        Object.IsActive = product != null;
        if (product == null)
            return;
        _icon.Sprite = CurrencySpriteAssetCollection.GetAsset(product.Currencies.First()).DefaultSprite;
        IAPButton.Initialize(_game.Get<IAPStore>(), product, onConsumed);
        _game.GameStats.IAPViewed();
    }
}
