using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A row with a pack of the missing currency, which has the same picture and name as in the shop.</summary>
public sealed class MoreCashGoldFrameView : Component
{
    private const float IconSize = 104;

    private readonly Game _game;
    private readonly Stack _icon = Build.Row(0).Wide(IconSize).High(IconSize);
    private readonly QVBText _iapTitleText = Build.Strong(), _amount = Build.Strong();

    /// <param name="more">A component after the button.</param>
    public MoreCashGoldFrameView(Game game, Component more)
    {
        _game = game;
        Build.Line(_icon, Build.Column(0, _iapTitleText, _amount, IAPButton.Terms), IAPButton.AtLeast(220), more).Object.Add(this);
    }

    public IAPButton IAPButton { get; } = new();

    /// <param name="bundle">The pack; null hides the row.</param>
    /// <param name="onConsumed">Called when the player has received the content of the pack.</param>
    public void Initialize(CurrencyShopProductBundle? bundle, Action onConsumed)
    {
        Object.IsActive = bundle != null;
        if (bundle == null)
            return;
        var amount = bundle.ActiveProduct.Currencies.First();
        _icon.Object.DestroyChildren();
        Build.PictureStack(CurrencySpriteAssetCollection.GetCurrencyPackSprite(bundle.NormalCurrency, bundle.Index), bundle.Index + 1).Grow().Object
            .SetParent(_icon.Object);
        _iapTitleText.LocalizedString = CurrencySpriteAssetCollection.GetCurrencyPackLocalization(
            bundle.NormalCurrency.ToCurrencyType(), bundle.Index);
        _amount.LocalizedString = CurrencyAmountView.GetText(amount.ToCurrencyType(), amount.Value);
        IAPButton.Initialize(_game.Get<IAPStore>(), bundle.ActiveProduct, IapSource.MoreCashGoldPopup, onConsumed);
        _game.GameStats.IAPViewed();
    }
}
