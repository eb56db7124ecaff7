using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The tab of the shop with the building packs. A click on a card shows its content.</summary>
public sealed class ShopPopupBuildingPackContent : ShopPopupContentBase, IShopTabs
{
    private const float CardHeight = 560;

    private readonly Game _game;
    private readonly BuildingPackManager _manager;
    private readonly EqualCellGrid _cards = Build.Grid(4, Build.Near);

    private ShopPopupBuildingPackContent(Game game)
        : base(ShopMenuTabs.BuildingPacks, "shop_packs", "Shop_building_packs")
    {
        (_game, _manager) = (game, game.BuildingPackManager);
        ShowStoreCards(_cards);
        Listen(
            ShowBuildingPacks,
            on => _manager.AvailableBuildingPacksChangedEvent += on, on => _manager.AvailableBuildingPacksChangedEvent -= on);
    }

    public static IEnumerable<ShopTab> Tabs =>
        [new ShopTab(ShopMenuTabs.BuildingPacks, "mailShip", "shop_packs_tab", game => new ShopPopupBuildingPackContent(game))];

    public override LiveOpsEvent? Sale => _manager.FirstSale;

    public override Sprite? SalePicture => _manager.FirstSale?.Assets?.OptionalShopTab;

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        ShowBuildingPacks();
    }

    private void ShowBuildingPacks()
    {
        _cards.Object.DestroyChildren();
        if (!Object.IsActive)
            return;
        foreach (var pack in _manager.AvailableBuildingPacks)
            CreateCard(pack).Object.SetParent(_cards.Object);
    }

    private FrameViewWithHeader CreateCard(BuildingPack pack)
    {
        var (product, sale) = (new IAPSaleButton(isExplained: true, hasBadge: false), pack.IsOnSale ? pack.BuildingPackSaleLiveOpsEvent : null);
        var (picture, timer) = (Build.Picture(), Build.Countdown());
        picture.Show(sale?.Assets!.OptionalShopItem ?? Resources.Pictures[pack.AssetSettings.Picture], shadow: null);
        timer.Object.IsActive = sale != null;
        var labels = Build.Row(Build.Tight, timer, CreateIslandLabel(pack));
        var card = Build.Card(pack.AssetSettings.TitleKey, pack.AssetSettings.InfoPopup.Tone, picture, labels, product).High(CardHeight);
        if (sale != null)
        {
            timer.StartTimer(sale.EndDateTime);
            var burst = Build.Burst(size: 110);
            card.With(burst, 0.9f, 0.16f);
            burst.TryShowSalePercentage((float)pack.SalePercentage, animated: false);
        }
        if (pack.IsNew)
            card.With(Build.Flag("new", Tone.Purple), 0.3f, 0.16f);
        card.Clicked += () => _game.PopupManager.RequestInActiveSequence(new BuildingPacksPopupRequest([pack]));
        product.Initialize(
            _game.Get<IAPStore>(), pack.GetStoreProduct(isOnSale: false)!, pack.GetStoreProduct(isOnSale: true), sale != null,
            IapSource.BuildingPack);
        return card;
    }

    /// <summary>
    /// Creates a label with the island that the player must unlock before they can place all buildings of the pack. Null if there is none.
    /// </summary>
    private IconLabel? CreateIslandLabel(BuildingPack pack)
    {
        var buildings = _game.Properties.BuildingPropertiesList.GetAllBuildingProperties(pack.GetStoreProduct(isOnSale: false)!.Buildings);
        var island = buildings.Select(_game.IslandsManager.FindIslandFor).FirstOrDefault(island => island is { IsActive: false });
        return island == null ? null : Build.Chip("map", new UIText(Localization.Format(Localization.Key("shop_on_island"), island.IslandName)));
    }
}
