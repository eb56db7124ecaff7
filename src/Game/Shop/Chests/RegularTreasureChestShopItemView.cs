/*
 * Builds a chest's card and decides what a press on it does. Create puts the parts together and
 * wires the presses, while Refresh fills in prices, sale and event currency. The buttons have no
 * prices until Refresh has run, and it can be run again when these change.
 */
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A chest in the shop, to be opened with keys or with patience. Pressing it shows what can be in it.</summary>
public sealed class RegularTreasureChestShopItemView : BaseTreasureChestShopItemView
{
    public required IAPSaleButton IAPSaleButton { get; init; }

    public required CurrencyButton KeysButton { get; init; }

    /// <summary>What it brings to the event that is running.</summary>
    public required Sign EventCurrency { get; init; }

    public static RegularTreasureChestShopItemView Create(Core.Game game, TreasureChest chest, string? bannerKey)
    {
        var (keys, product, eventCurrency) = (Build.Price().Stand(Stand.Fill), IAPSaleButton.Create(), Build.Chip());
        var type = chest.Properties.TreasureChestType;
        // The whole key is put in lower case, so the text keys for chest types must be too.
        var promise = Build.Chip("experience", $"chest_promise_{type}".ToLowerInvariant());
        var card = CreateCard(chest, Build.Row(Build.Tight, promise, eventCurrency), Build.Column(Build.Tight, keys, product));
        if (bannerKey != null)
            card.With(Build.Flag(bannerKey, Tone.Purple), 0.3f, 0.14f);
        var manager = game.Get<TreasureChestManager>();
        // The flag and the balance are read at the press. With instant buying off, the contents
        // are shown; with it on, the card asks to pay with keys if there are enough, and otherwise
        // acts as a press on the product button.
        card.Clicked += () =>
        {
            if (!game.Properties.FeatureFlagProperties.InstantlyBuyTreasureChestEnabled)
                game.PopupManager.RequestInActiveSequence(new TreasureChestContentsPopupRequest(chest));
            else if (game.Balance.CanAfford(chest.Properties.Cost))
                manager.BuyChestWithKeysWithConfirmation(chest);
            else
                product.Button.Button.Click();
        };
        // Unlike the card, this button goes to the keys purchase without looking at the flag or
        // the balance.
        keys.Button.Clicked += () => manager.BuyChestWithKeysWithConfirmation(chest);
        return card.Object.Add(new RegularTreasureChestShopItemView
        {
            Game = game,
            TreasureChest = chest,
            IAPSaleButton = product,
            KeysButton = keys,
            EventCurrency = eventCurrency,
        });
    }

    public override void Refresh()
    {
        // The chest must have a product bundle by now; without one the lines below fail.
        var (bundle, bonus) = (TreasureChest.ShopProductBundle!, TreasureChest.GetGuaranteedEventCurrency());
        KeysButton.Initialize(TreasureChest.Properties.Cost, Game.Balance);
        IAPSaleButton.Initialize(Game.IAPStore, bundle.NormalStoreProduct, bundle.SaleStoreProduct, bundle.IsOnSale);
        // A bonus of zero hides the sign, and the return below leaves its old picture and number
        // untouched behind it.
        EventCurrency.Object.IsActive = bonus.Value > 0;
        if (bonus.Value <= 0)
            return;
        EventCurrency.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(bonus).DefaultSprite;
        EventCurrency.Words!.LocalizedString = Localization.Integer(bonus.Value);
    }
}
