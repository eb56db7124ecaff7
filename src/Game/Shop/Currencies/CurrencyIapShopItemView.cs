/*
 * Shows a currency pack as a card with its amount, its price button and a badge that says how much
 * more it gives than the smallest pack. Create builds the parts that don't change and keeps the
 * smallest bundle for the comparison. Refresh fills in the amounts, the price and the badge, so it
 * has to run before the card is seen and again after a sale has started or ended.
 */
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The card of a pack: larger ones bring more for each day of waiting, and say so.</summary>
public sealed class CurrencyIapShopItemView : Component
{
    private Core.Game _game = null!;
    private CurrencyShopProductBundle _smallest = null!;

    public required CurrencyShopProductBundle Bundle { get; init; }

    public required QVBText Amount { get; init; }

    public required QVBText OldAmount { get; init; }

    public required TextBadge ValueBadge { get; init; }

    public required IAPSaleButton IAPButton { get; init; }

    /// <param name="smallest">With this pack it is compared.</param>
    public static CurrencyIapShopItemView Create(Core.Game game, CurrencyShopProductBundle bundle, CurrencyShopProductBundle smallest)
    {
        var asset = CurrencySpriteAssetCollection.GetAsset(bundle.NormalCurrency);
        var (amount, old, button, value) = (Build.Title().Middle(), Build.Strong().Struck().Middle(), IAPSaleButton.Create(), Build.Burst(size: 96));
        amount.ApplyStyle(asset.FrameSettings.HeaderTextStyleType);
        // Index counts from zero and the picture names from one, so the pack with index 0 uses
        // currency_pack_1.
        var card = Build.Card(
            $"currency_pack_{bundle.Index + 1}", Tone.Blue, Build.Pile(asset.DefaultSprite, bundle.Index + 1),
            Build.Row(Build.Tight, old, amount), button);
        card.ApplyStyle(asset.FrameSettings);
        card.Clicked += button.Button.Button.Click;
        card.With(value, 0.9f, 0.14f);
        var banner = game.Properties.Get<IapFramesProperties>().CurrencyIapFrameProperties.GetBannerKey(bundle.Index);
        // A card gets one flag at most, and "new" wins over a banner. The banner is used only when
        // the pack isn't new, and then the condition has shown that it is not null.
        if (bundle.IsNew || banner != null)
            card.With(Build.Flag(bundle.IsNew ? "new" : banner!, bundle.IsNew ? Tone.Gold : Tone.Purple), 0.3f, 0.17f);
        var view = card.Object.Add(new CurrencyIapShopItemView
        {
            Bundle = bundle,
            Amount = amount,
            OldAmount = old,
            ValueBadge = value,
            IAPButton = button,
        });
        (view._game, view._smallest) = (game, smallest);
        return view;
    }

    public void Refresh()
    {
        var (amount, old) = (Bundle.ActiveProduct.Currencies.First(), Bundle.NormalCurrency);
        Amount.LocalizedString = Localization.Integer(amount.Value);
        OldAmount.LocalizedString = Localization.Integer(old.Value);
        // The struck amount shows only when the active product gives something other than the
        // normal one.
        OldAmount.Object.IsActive = amount != old;
        IAPButton.Initialize(_game.IAPStore, Bundle.NormalStoreProduct, Bundle.SaleStoreProduct, Bundle.IsOnSale);
        // If the smallest pack gives 100 for 2 dollars and this one 750 for 10, that is 50 against
        // 75 for a dollar: 75 / 50 - 1 = 0.5, shown as 50 percent. The smallest pack counts at its
        // normal product even during a sale, so its own card can get a badge then.
        var gain = (GetAmountPerDay(Bundle.ActiveProduct) / GetAmountPerDay(_smallest.NormalStoreProduct)) - 1;
        // The smallest pack compared with itself gives 0 and so has no badge.
        if (gain > 0)
            ValueBadge.Show(Localization.Format(Localization.Key("iap.more"), Localization.Percentage((float)gain, 0)), animated: false);
        else
            ValueBadge.Hide();
    }

    /// <summary>
    /// The amount for each dollar of the price, counting the first currency only. A price below 1
    /// counts as 1, which also keeps a price of zero from dividing by zero.
    /// </summary>
    private static decimal GetAmountPerDay(KORV2StoreProduct product) => product.Currencies.First().Value / Math.Max(1, product.DollarPrice);
}
