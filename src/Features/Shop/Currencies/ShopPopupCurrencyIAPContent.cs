using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The tab of the shop with all packs of one currency.</summary>
public sealed class ShopPopupCurrencyIAPContent : ShopPopupContentBase, IShopTabs
{
    private readonly Game _game;
    private readonly CurrencyIapShopItemView[] _items;

    private ShopPopupCurrencyIAPContent(ShopMenuTabs tab, string name, Game game)
        : base(tab, $"currencytype_{name}", $"Shop_{name}")
    {
        var bundles = game.Get<ShopManager>().GetShopBundles(tab.ToCurrencyType());
        _game = game;
        _items = [.. bundles.Reverse().Select(bundle => new CurrencyIapShopItemView(game, bundle, smallest: bundles[0]))];
        ShowStoreCards(Build.Grid(4, Build.Near, _items));
    }

    public static IEnumerable<ShopTab> Tabs => [Create(ShopMenuTabs.Gold, "gold"), Create(ShopMenuTabs.Cash, "cash")];

    public override LiveOpsEvent? Sale => _items.First(item => item.Bundle.IsOnSale)?.Bundle.SaleEvent;

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        foreach (var item in _items)
            item.Refresh();
        _game.GameStats.IAPTabOpened(isCurrencyTab: true);
        _game.GameStats.IAPViewed();
    }

    private static ShopTab Create(ShopMenuTabs tab, string name) =>
        new(tab, name, $"currencytype_{name}", game => new ShopPopupCurrencyIAPContent(tab, name, game));
}
