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
    private readonly EqualCellGrid _cards = Build.Grid(4, Build.Near);

    private ShopPopupTreasureChestContent(Game game)
        : base(ShopMenuTabs.Chests, "shop_chests_title", "Shop_chests")
    {
        (_game, _manager) = (game, game.TreasureChestManager);
        ShowStoreCards(_cards, "shop_chests_note");
        CreateCards();
        Listen(CreateCards, on => _manager.ShopProductBundlesChangedEvent += on, on => _manager.ShopProductBundlesChangedEvent -= on);
    }

    public static IEnumerable<ShopTab> Tabs =>
        [new ShopTab(ShopMenuTabs.Chests, "goldChest", "shop_chests", game => new ShopPopupTreasureChestContent(game))];

    public override int BadgeCount => _manager.OpenableChestCount;

    public override LiveOpsEvent? Sale => _manager.TryGetActiveChestSale(out var sale) ? sale : null;

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        Refresh();
        _game.GameStats.IAPTabOpened(isCurrencyTab: false);
    }

    public override void Refresh()
    {
        foreach (var item in _items)
        {
            item.Refresh();
            if (item.TreasureChest.ShopProductBundle != null)
                _game.GameStats.IAPViewed();
        }
    }

    /// <summary>Gets the card of a chest, for tutorials.</summary>
    public BaseTreasureChestShopItemView? GetChestItem(TreasureChestType type) =>
        _items.Find(item => item.TreasureChest.Properties.TreasureChestType == type);

    private void CreateCards()
    {
        _cards.Object.DestroyChildren();
        _items.Clear();
        var frames = _game.Properties.IapFramesProperties.TreasureChestIapFrameProperties;
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (_manager.GetTreasureChest(type) is { ShopProductBundle: not null } chest)
                _items.Add(new RegularTreasureChestShopItemView(_game, chest, frames.GetBannerKey(_items.Count)));
            else
                Log.Warning($"Cannot find chest IAP with game product name '{_manager.GetIAPGameProductNameFromChestType(type)}'.");
        }
        if (_manager.GetTreasureChest(TreasureChestType.Wooden) is { } wooden)
            _items.Add(new WoodenTreasureChestShopItemView(_game, wooden));
        foreach (var item in _items)
            item.Object.SetParent(_cards.Object);
        if (Object.IsActiveInScene)
            Refresh();
    }
}
