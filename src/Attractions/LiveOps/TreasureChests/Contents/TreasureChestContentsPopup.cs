using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using static Harborside.Game.LiveOps.TreasureChestBuildingsManager;

namespace Harborside.Game.LiveOps;

/// <summary>A look into a chest before it is bought: all that can be in it, and how likely.</summary>
public sealed class TreasureChestContentsPopup : Popup<TreasureChestContentsPopupRequest>, IPopupTemplate
{
    private const float ItemHeight = 250, BannerHeight = 280, ChestSize = 300;
    private const int Columns = 4, Landmarks = 3;

    private readonly List<SceneObject> _items = [];
    private Core.Game _game = null!;

    public required Image Icon { get; init; }

    public required CurrencyButton KeysButton { get; init; }

    public required IAPSaleButton IAPSaleButton { get; init; }

    public required Cells Items { get; init; }

    public required SceneObject Banner { get; init; }

    public required IReadOnlyList<SwappingBuildings> LandmarkSlots { get; init; }

    public override string AnalyticsScreenName => "treasure_chest_contents";

    public static Popup Create()
    {
        var (icon, keys, product) = (Build.Icon("", ChestSize), Build.Price("open_now").Stand(Stand.Fill), new IAPSaleButton());
        SwappingBuildings[] slots = [.. Enumerable.Range(0, Landmarks).Select(_ => SwappingBuildings.Create().High(BannerHeight).Grow())];
        var banner = Build.Section("chest_one_landmark", Build.Row(Build.Near, slots));
        var items = Build.Grid(Columns, Build.Near, leastWidth: 190);
        var popup = new TreasureChestContentsPopup
        {
            Icon = icon,
            KeysButton = keys,
            IAPSaleButton = product,
            Items = items,
            Banner = banner.Object,
            LandmarkSlots = slots,
        };
        keys.Button.Clicked += () => popup._game.Get<TreasureChestManager>().BuyChestWithKeys(popup.Request!.TreasureChest);
        return popup.In(Build.Window(
            default,
            Tone.Blue,
            Build.Row(
                Build.Edge,
                Build.Column(Build.Far, icon, keys, product).Wide(340),
                Build.Scrolled(Build.Column(Build.Far, banner, items)).High(640).Grow()),
            width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(TreasureChestContentsPopupRequest request)
    {
        var (chest, type) = (request.TreasureChest, request.TreasureChest.Properties.TreasureChestType);
        Window!.Header.SetTitle(chest.Name);
        Window.Header.ApplyStyle(TreasureChestAssetSettings.Of(type).Header);
        Icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);
        KeysButton.Initialize(chest.Properties.Cost, _game.Balance);
        IAPSaleButton.Object.IsActive = chest.ShopProductBundle != null;
        if (chest.ShopProductBundle is { } bundle)
        {
            IAPSaleButton.Initialize(
                _game.Get<IAPStore>(), bundle.NormalStoreProduct, bundle.SaleStoreProduct, request.IsOnSaleOverride ?? bundle.IsOnSale, ClosePopup);
        }
        Banner.IsActive = chest.ContainsGuaranteedLandmark;
        if (chest.ContainsGuaranteedLandmark)
        {
            var landmarks = GetBuildings(BuildingRarity.Legendary);
            foreach (var (index, slot) in LandmarkSlots.Index())
                slot.Initialize(landmarks, index * 0.8f);
        }
        foreach (var item in chest.GetAllRewards().Where(item => item.Key != BuildingLandmarkKey || !chest.ContainsGuaranteedLandmark))
            Add(item);
    }

    protected override void OnPopupClosed()
    {
        _items.ForEach(item => item.Destroy());
        _items.Clear();
        KeysButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void Add(TreasureChestItemProperties item)
    {
        var view = IsBuildingCurrency(item.Key) ? CreateBuildings(item.Key) : CreateCurrency(item.Key.ToCurrencyType());
        if (item.VisibleOdds < 1)
            view.With(Build.Chip(text: new UIText(GetOdds(item.VisibleOdds))), 0.5f, 0.9f);
        view.High(ItemHeight).Object.SetParent(Items.Object);
        _items.Add(view.Object);
    }

    private static ILocalizedString GetOdds(float odds) =>
        Localization.Format(Localization.Key("percent_chance"), Localization.Percentage(odds, 0));

    private static Component CreateCurrency(CurrencyType type)
    {
        var asset = CurrencySpriteAssetCollection.GetAsset(type);
        var card = Build.Card(new UIText(asset.PluralName), Tone.Blue, Build.Picture(asset.DefaultSprite, 120, 120));
        card.ApplyStyle(type);
        return card;
    }

    private Component CreateBuildings(string key)
    {
        var view = SwappingBuildings.Create();
        view.Initialize(
            GetBuildings(key switch
            {
                BuildingCommonKey => BuildingRarity.Common,
                BuildingRareKey => BuildingRarity.Rare,
                _ => BuildingRarity.Legendary,
            }),
            delay: 0.4f * _items.Count);
        return view;
    }

    private List<BuildingProperties> GetBuildings(BuildingRarity rarity) => _game.Properties.BuildingPropertiesList.GetBuildings(
        BuildingAvailability.Chest,
        rarity is BuildingRarity.Legendary ? BuildingType.Landmark : BuildingType.AllRegularBuildings,
        building => building.BuildingRarity == rarity).Shuffle();
}
