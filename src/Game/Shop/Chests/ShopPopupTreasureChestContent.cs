/*
 * Fills the chest tab of the shop with cards. Create builds the grid, Initialize makes a card for
 * each paid chest that has a product and then one for the wooden chest, and SetVisible refreshes
 * them all and reports the visit to the statistics. Initialize has to come before SetVisible(true)
 * and before News is read, as both need _game.
 */
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All chests, the largest first, and the free one at the end.</summary>
public sealed class ShopPopupTreasureChestContent : ShopPopupContentBase, IShopTabs
{
    private readonly List<BaseTreasureChestShopItemView> _items = [];
    private Core.Game _game = null!;

    public static IEnumerable<ShopTab> Tabs => [new ShopTab(ShopMenuTabs.Chests, "goldChest", "shop_chests", Create)];

    public required Cells Cards { get; init; }

    public override int News => _game.Get<TreasureChestManager>().OpenableChestCount;

    /// <summary>
    /// Takes the first card in list order whose bundle is on sale. It is null when no bundle is, or
    /// when that bundle has no sale event.
    /// </summary>
    public override DateTime? SaleEnd =>
        _items.Find(item => item.TreasureChest.ShopProductBundle is { IsOnSale: true })?.TreasureChest.ShopProductBundle?.SaleEvent?.EndDateTime;

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        _game = game;
        var (manager, frames) = (game.Get<TreasureChestManager>(), game.Properties.Get<IapFramesProperties>().TreasureChestIapFrameProperties);
        // The types are walked backwards, so the last paid type gets the first card.
        foreach (var type in TreasureChestManager.PaidChestTypes.Reverse())
        {
            if (manager.GetTreasureChest(type) is { ShopProductBundle: not null } chest)
                _items.Add(RegularTreasureChestShopItemView.Create(game, chest, frames.GetBannerKey(_items.Count)));
            else
                Log.Warning($"Cannot find chest IAP with game product name '{manager.GetTreasureChest(type)?.Properties.IAPGameProductName}'.");
        }
        // Added after the loop, so it stands last and doesn't shift the banner places of the paid
        // chests.
        if (manager.GetTreasureChest(TreasureChestType.Wooden) is { } wooden)
            _items.Add(WoodenTreasureChestShopItemView.Create(game, wooden));
        foreach (var item in _items)
            item.Object.SetParent(Cards.Object);
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        _items.ForEach(item => item.Refresh());
        _game.GameStats.IAPTabOpened(isCurrencyTab: false);
        _game.GameStats.IAPViewed();
    }

    /// <summary>For the tutorial to point at.</summary>
    public BaseTreasureChestShopItemView? GetChestItem(TreasureChestType type) =>
        _items.Find(item => item.TreasureChest.Properties.TreasureChestType == type);

    private static ShopPopupTreasureChestContent Create()
    {
        var cards = Build.Grid(4, Build.Near);
        return CreateBoatLoad(cards).Object.Add(new ShopPopupTreasureChestContent
        {
            Tab = ShopMenuTabs.Chests,
            TitleLocalizationKey = "shop_chests_title",
            AnalyticsName = "Shop_chests",
            Cards = cards,
        });
    }
}
