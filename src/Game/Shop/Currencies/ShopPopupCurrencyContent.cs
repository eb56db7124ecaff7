using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All packs of one currency.</summary>
public sealed class ShopPopupCurrencyContent : ShopPopupContentBase, IShopTabs
{
    private const float CardHeight = 500;

    private Core.Game _game = null!;

    public static IEnumerable<ShopTab> Tabs => [Create(ShopMenuTabs.Gold, "gold"), Create(ShopMenuTabs.Cash, "cash")];

    public required Cells Cards { get; init; }

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        _game = game;
        foreach (var bundle in game.ShopManager.GetShopBundles(Tab.ToCurrencyType()))
            CreateCard(bundle).Object.SetParent(Cards.Object);
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        _game.GameStats.IAPTabOpened(isCurrencyTab: true);
        _game.GameStats.IAPViewed();
    }

    private Card CreateCard(CurrencyShopProductBundle bundle)
    {
        var button = IAPButton.Create();
        button.Initialize(_game.IAPStore, bundle.ActiveProduct);
        var currency = bundle.NormalCurrency;
        var asset = CurrencySpriteAssetCollection.GetAsset(currency);
        var amount = Build.Title(new UIText(Localization.Integer(currency.Value))).Middle();
        amount.ApplyStyle(asset.FrameSettings.HeaderTextStyleType);
        var pile = Build.Pile(asset.DefaultSprite, bundle.Index + 1);
        var card = Build.Card($"currency_pack_{bundle.Index + 1}", Tone.Blue, pile, amount, button);
        card.ApplyStyle(asset.FrameSettings);
        card.Clicked += button.Button.Click;
        return bundle.IsNew ? card.With(Build.Flag("new"), 0.15f, 0.17f).High(CardHeight) : card.High(CardHeight);
    }

    private static ShopTab Create(ShopMenuTabs tab, string name) => new(tab, name, $"currencytype_{name}", () =>
    {
        var cards = Build.Grid(4, Build.Near);
        var note = Build.Strong("shop_packs_note").Middle().Wrapped();
        var scroll = Build.Scrolled(Build.Column(Build.Far, cards, note)).Grow();
        return scroll.Object.Add(new ShopPopupCurrencyContent
        {
            Tab = tab,
            TitleLocalizationKey = $"currencytype_{name}",
            AnalyticsName = $"Shop_{name}",
            Cards = cards,
        });
    });
}
