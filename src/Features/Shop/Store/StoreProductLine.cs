using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A row with a store product that would help the player now.</summary>
public sealed class StoreProductLine : Component
{
    private readonly Game _game;
    private readonly bool _tellsAmount;
    private readonly Image _icon = Build.Icon("", 64);
    private readonly QVBText _words;

    /// <param name="text">Describes the product; if it is empty, the amount is shown.</param>
    /// <param name="more">A component after the button.</param>
    public StoreProductLine(Game game, UIText text = default, Component? more = null)
    {
        (_game, _tellsAmount, _words) = (game, text.IsEmpty, Build.Strong(text));
        Build.Line(_icon, Build.Column(0, _words, IAPButton.Terms), IAPButton.AtLeast(220), more).Object.Add(this);
    }

    public IAPButton IAPButton { get; } = new();

    /// <param name="product">The product; null hides the row.</param>
    /// <param name="onConsumed">Called when the player has received the content of the product.</param>
    public void Initialize(KORV2StoreProduct? product, Action onConsumed)
    {
        Object.IsActive = product != null;
        if (product == null)
            return;
        var currency = product.Currencies.First();
        _icon.Sprite = CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite;
        if (_tellsAmount)
            _words.LocalizedString = CurrencyAmountView.GetText(currency.ToCurrencyType(), currency.Value);
        IAPButton.Initialize(_game.Get<IAPStore>(), product, onConsumed);
        _game.GameStats.IAPViewed();
    }
}
