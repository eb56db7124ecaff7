/*
 * Serves both the gold and the cash tab; the tab value given by Create is the difference between
 * them. Initialize turns that value into a currency type, fetches its bundles and makes the cards,
 * the last bundle first. SetVisible(true) refreshes the cards and reports the visit, and needs
 * Initialize to have set _game and filled _items.
 */
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All packs of one currency.</summary>
public sealed class ShopPopupCurrencyContent : ShopPopupContentBase, IShopTabs
{
    private const float CardHeight = 500;

    private readonly List<CurrencyIapShopItemView> _items = [];
    private Core.Game _game = null!;

    public static IEnumerable<ShopTab> Tabs => [Create(ShopMenuTabs.Gold, "gold"), Create(ShopMenuTabs.Cash, "cash")];

    public required Cells Cards { get; init; }

    /// <summary>
    /// Null when no pack is on sale, or when the first one that is has no sale event.
    /// </summary>
    public override DateTime? SaleEnd => _items.Find(item => item.Bundle.IsOnSale)?.Bundle.SaleEvent?.EndDateTime;

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        _game = game;
        var bundles = game.ShopManager.GetShopBundles(Tab.ToCurrencyType());
        foreach (var bundle in bundles.Reverse())
        {
            // The list starts with the smallest pack, so bundles[0] is the measure for all cards.
            // It is read inside the loop, so an empty list never gets here.
            _items.Add(CurrencyIapShopItemView.Create(game, bundle, smallest: bundles[0]));
            _items[^1].High(CardHeight).Object.SetParent(Cards.Object);
        }
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        // The cards get their amounts and prices only here, so each showing also picks up sales
        // that have changed since the last one.
        _items.ForEach(item => item.Refresh());
        _game.GameStats.IAPTabOpened(isCurrencyTab: true);
        _game.GameStats.IAPViewed();
    }

    /// <summary>
    /// The lambda keeps the tab and the name; no card grid is built until it is invoked.
    /// </summary>
    private static ShopTab Create(ShopMenuTabs tab, string name) => new(tab, name, $"currencytype_{name}", () =>
    {
        var cards = Build.Grid(4, Build.Near);
        return CreateBoatLoad(cards).Object.Add(new ShopPopupCurrencyContent
        {
            Tab = tab,
            TitleLocalizationKey = $"currencytype_{name}",
            AnalyticsName = $"Shop_{name}",
            Cards = cards,
        });
    });
}
