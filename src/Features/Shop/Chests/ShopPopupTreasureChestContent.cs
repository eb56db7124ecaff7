using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The tab of the shop with all chests, the most expensive first and the free one last.</summary>
public sealed class ShopPopupTreasureChestContent : ShopPopupContentBase, IShopTabs
{
    private readonly Game _game;
    private readonly TreasureChestManager _manager;
    private readonly List<BaseTreasureChestShopItemView> _items = [];

    private ShopPopupTreasureChestContent(Game game)
        : base(ShopMenuTabs.Chests, "shop_chests_title", "Shop_chests")
    {
        (_game, _manager) = (game, game.Get<TreasureChestManager>());
        var frames = game.Properties.Get<IapFramesProperties>().TreasureChestIapFrameProperties;
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (_manager.GetTreasureChest(type) is { ShopProductBundle: not null } chest)
                _items.Add(new RegularTreasureChestShopItemView(game, chest, frames.GetBannerKey(_items.Count)));
            else
                Log.Warning($"Cannot find chest IAP with game product name '{_manager.GetTreasureChest(type)?.Properties.IAPGameProductName}'.");
        }
        if (_manager.GetTreasureChest(TreasureChestType.Wooden) is { } wooden)
            _items.Add(new WoodenTreasureChestShopItemView(game, wooden));
        ShowStoreCards(Build.Grid(4, Build.Near, [.. _items]), "shop_chests_note");
    }

    public static IEnumerable<ShopTab> Tabs =>
        [new ShopTab(ShopMenuTabs.Chests, "goldChest", "shop_chests", game => new ShopPopupTreasureChestContent(game))];

    public override int BadgeCount => _manager.OpenableChestCount;

    public override LiveOpsEvent? Sale =>
        _items.Find(item => item.TreasureChest.ShopProductBundle is { IsOnSale: true })?.TreasureChest.ShopProductBundle?.SaleEvent;

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        _items.ForEach(item => item.Refresh());
        _game.GameStats.IAPTabOpened(isCurrencyTab: false);
        _game.GameStats.IAPViewed();
    }

    /// <summary>Gets the card of a chest, for tutorials.</summary>
    public BaseTreasureChestShopItemView? GetChestItem(TreasureChestType type) =>
        _items.Find(item => item.TreasureChest.Properties.TreasureChestType == type);
}
