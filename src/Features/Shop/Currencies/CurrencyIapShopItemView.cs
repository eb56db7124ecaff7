using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Card of a pack of cash or gold. Larger packs contain more for each day of waiting, which a badge shows.</summary>
public sealed class CurrencyIapShopItemView : Component
{
    private const float CardHeight = 620, ExtraSize = 40;

    private readonly IAPStore _store;
    private readonly CurrencyShopProductBundle _smallest;
    private readonly QVBText _amount = Build.Title().Middle(), _oldAmount = Build.Strong().Struck().Middle();
    private readonly CurrencyIapFrameProperties _frames;
    private readonly TextBadge _valueBadge;
    private readonly Component _sparkles;
    private readonly IAPSaleButton _button = new(isExplained: true);

    // Other currencies in the pack. They stay useful when the town has grown so much that the cash is worth little.
    private readonly Component _extras = Build.Row(Build.Tight).Centred();

    /// <param name="smallest">The smallest pack, with which this one is compared.</param>
    public CurrencyIapShopItemView(Game game, CurrencyShopProductBundle bundle, CurrencyShopProductBundle smallest)
    {
        _store = game.Get<IAPStore>();
        Bundle = bundle;
        _smallest = smallest;
        _frames = game.Properties.IapFramesProperties.CurrencyIapFrameProperties;
        _valueBadge = _frames.ValueBadgeType is IapShopBadgeType.FlagMore or IapShopBadgeType.FlagFree
            ? Build.Flag(tone: Tone.Red)
            : Build.Burst(size: 96);
        var currency = bundle.NormalCurrency;
        var asset = CurrencySpriteAssetCollection.GetAsset(currency);
        _amount.ApplyStyle(asset.FrameSettings.HeaderTextStyleType);
        var card = Build.Card(
            new UIText(CurrencySpriteAssetCollection.GetCurrencyPackLocalization(currency.ToCurrencyType(), bundle.Index)), Tone.Blue,
            Build.PictureStack(CurrencySpriteAssetCollection.GetCurrencyPackSprite(currency, bundle.Index), bundle.Index + 1),
            Build.Column(Build.Tight, Build.Row(Build.Tight, _oldAmount, _amount).Centred(), _extras),
            _button);
        card.ApplyStyle(asset.FrameSettings);
        card.Clicked += _button.Button.Button.Click;
        _sparkles = SaleSparkles.Over(card.Picture);
        card.With(_valueBadge, 0.9f, 0.14f);
        var banner = _frames.GetBannerKey(bundle.Index);
        if (banner != null)
            card.With(Build.Flag(banner, Tone.Purple), 0.3f, 0.17f);
        if (bundle.IsNew)
            card.With(Build.Flag("new", Tone.Gold), 0.3f, banner == null ? 0.17f : 0.26f);
        card.High(CardHeight).Object.Add(this);
    }

    public CurrencyShopProductBundle Bundle { get; }

    /// <summary>Compares two amounts per price. Packs without a price aren't worth more than others.</summary>
    public static decimal CalculateValuePercentage(decimal amountPerPrice, decimal lowestAmountPerPrice) =>
        amountPerPrice > 0 && lowestAmountPerPrice > 0 ? amountPerPrice / lowestAmountPerPrice : 1;

    public void Refresh()
    {
        var (amount, old) = (Bundle.ActiveProduct.Currencies.First(), Bundle.NormalCurrency);
        _amount.LocalizedString = Localization.Integer(amount.Value);
        _oldAmount.LocalizedString = Localization.Integer(old.Value);
        _oldAmount.Object.IsActive = amount != old;
        _button.Initialize(_store, Bundle.NormalStoreProduct, Bundle.SaleStoreProduct, Bundle.IsOnSale, IapSource.ShopPopup);
        _extras.Object.DestroyChildren();
        _extras.Object.IsActive = Bundle.ActiveProduct.Currencies.KeyCount > 1;
        foreach (var extra in Bundle.ActiveProduct.Currencies.Skip(1))
        {
            var view = Build.Amount(Build.Icon("", ExtraSize), Build.Strong());
            view.Initialize(extra);
            view.Object.SetParent(_extras.Object);
        }
        _sparkles.Object.IsActive = Bundle.IsOnSale;
        ShowAdvantage();
    }

    private void ShowAdvantage()
    {
        var (product, lowest) = (Bundle.ActiveProduct, ShopPopupCurrencyIAPContent.GetAmountPerPrice(_smallest.NormalStoreProduct));
        var value = CalculateValuePercentage(ShopPopupCurrencyIAPContent.GetAmountPerPrice(product), lowest);
        var isShown = _frames.ShowValueBadge && (Bundle.IsOnSale ? Bundle.IsCurrencyTypeOnSale : Bundle.Index > 0) && _valueBadge.TryShowIapBadge(
            value, _frames.ValueBadgeType, product.Currencies.First(), lowest, product.DollarPrice, animated: false);
        if (!isShown)
            _valueBadge.Hide();
        _valueBadge.ToggleScaleTweener(isShown);
    }
}
