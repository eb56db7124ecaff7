using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The tab of the shop with all packs of one currency.</summary>
public sealed class ShopPopupCurrencyIAPContent : ShopPopupContentBase, IShopTabs
{
    private readonly Game _game;
    private readonly EqualCellGrid _cards = Build.Grid(4, Build.Near);
    private CurrencyIapShopItemView[] _items = [];

    private ShopPopupCurrencyIAPContent(ShopMenuTabs tab, string name, Game game)
        : base(tab, $"currencytype_{name}", $"Shop_{name}")
    {
        _game = game;
        ShowStoreCards(_cards);
        CreateCards();
        var manager = game.ShopManager;
        Listen(CreateCards, on => manager.ShopProductBundlesChangedEvent += on, on => manager.ShopProductBundlesChangedEvent -= on);
    }

    public static IEnumerable<ShopTab> Tabs => [Create(ShopMenuTabs.Gold, "gold"), Create(ShopMenuTabs.Cash, "cash")];

    public override LiveOpsEvent? Sale => _items.First(item => item.Bundle.IsOnSale)?.Bundle.SaleEvent;

    /// <summary>Gets the amount for each day of waiting; 0 for products that take less than half a day.</summary>
    public static decimal GetAmountPerPrice(KORV2StoreProduct product)
    {
        var price = decimal.Round(product.DollarPrice);
        return price == 0 ? 0 : product.Currencies.First().Value / price;
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        Refresh();
        _game.GameStats.IAPTabOpened(isCurrencyTab: true);
    }

    public override void Refresh()
    {
        foreach (var item in _items)
        {
            item.Refresh();
            _game.GameStats.IAPViewed();
        }
    }

    private void CreateCards()
    {
        var bundles = _game.ShopManager.GetShopBundles(Tab.ToCurrencyType());
        _cards.Object.DestroyChildren();
        _items = [.. bundles.Reverse().Select(bundle => new CurrencyIapShopItemView(_game, bundle, smallest: bundles[0]))];
        foreach (var item in _items)
            item.Object.SetParent(_cards.Object);
        if (Object.IsActiveInScene)
            Refresh();
    }

    private static ShopTab Create(ShopMenuTabs tab, string name) =>
        new(tab, name, $"currencytype_{name}", game => new ShopPopupCurrencyIAPContent(tab, name, game));
}
