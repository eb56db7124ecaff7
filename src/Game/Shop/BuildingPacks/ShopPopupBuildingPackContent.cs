/*
 * Fills a shop tab with one card for each available pack. The tab's factory makes the content,
 * Initialize fetches the manager, and SetVisible builds the cards on showing and destroys them on
 * hiding. Initialize has to come first, because both the sale end and the cards ask the manager.
 */
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The packs of buildings. Pressing one shows what is in it.</summary>
public sealed class ShopPopupBuildingPackContent : ShopPopupContentBase, IShopTabs
{
    private const float CardHeight = 560;

    private Core.Game _game = null!;
    private BuildingPackManager _manager = null!;
    private SceneObject? _cards;

    public static IEnumerable<ShopTab> Tabs => [new ShopTab(ShopMenuTabs.BuildingPacks, "mailShip", "shop_packs_tab", Create)];

    public override DateTime? SaleEnd => _manager.FirstSale?.EndDateTime;

    public required SceneObject Content { get; init; }

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        (_game, _manager) = (game, game.Get<BuildingPackManager>());
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        // Old cards go in either case, so showing the tab twice gives a fresh grid and not a
        // second one beside the first.
        _cards?.Destroy();
        _cards = null;
        if (!isVisible)
            return;
        var cards = Build.Grid(4, Build.Near);
        foreach (var pack in _manager.AvailableBuildingPacks)
            CreateCard(pack).Object.SetParent(cards.Object);
        _cards = cards.Object;
        _cards.SetParent(Content);
    }

    private static ShopPopupBuildingPackContent Create()
    {
        var content = Build.Column(0);
        return CreateBoatLoad(content).Object.Add(new ShopPopupBuildingPackContent
        {
            Tab = ShopMenuTabs.BuildingPacks,
            TitleLocalizationKey = "shop_packs",
            AnalyticsName = "Shop_building_packs",
            Content = content.Object,
        });
    }

    private Card CreateCard(BuildingPack pack)
    {
        var (product, sale) = (IAPSaleButton.Create(), pack.IsOnSale ? pack.SaleEvent : null);
        // The picture of the sale comes first; without a sale, or if the sale brings none, the
        // pack's own is used.
        var picture = sale?.Assets!.OptionalShopItem ?? Resources.Pictures[pack.Look.Picture];
        var timer = Build.Timer();
        // The timer is part of the card either way, but is hidden and never started when there is
        // no sale.
        timer.Object.IsActive = sale != null;
        if (sale != null)
            timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }).StartTimer(sale.EndDateTime);
        var house = Build.House();
        house.Show(picture, shadow: null);
        var card = Build.Card(pack.Look.TitleKey, pack.Look.Place.Tone, house, timer, product).High(CardHeight);
        // Both marks are not shown together: a new pack on sale gets the percentage and no flag.
        if (sale != null)
        {
            var burst = Build.Burst(size: 110);
            card.With(burst, 0.9f, 0.16f);
            burst.TryShowSalePercentage((float)pack.SalePercentage, animated: false);
        }
        else if (pack.IsNew)
        {
            card.With(Build.Flag("new", Tone.Purple), 0.3f, 0.16f);
        }
        // A list of one pack makes the popup take that pack's title instead of the general one.
        card.Clicked += () => _game.PopupManager.RequestInActiveSequence(new BuildingPacksPopupRequest([pack]));
        product.Initialize(_game.IAPStore, pack.StoreProduct!, pack.SaleStoreProduct, sale != null);
        return card;
    }
}
