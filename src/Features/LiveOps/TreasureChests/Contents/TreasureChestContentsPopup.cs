using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using static Harborside.Game.LiveOps.TreasureChestBuildingsManager;

namespace Harborside.Game.LiveOps;

/// <summary>Shows everything that a chest can contain, with the odds, and offers the chest.</summary>
public sealed class TreasureChestContentsPopup : Popup<TreasureChestContentsPopupRequest>
{
    private const float ItemWidth = 320, ItemHeight = 250, BannerHeight = 280, ChestSize = 300;
    private const int Columns = 4, Rows = 2, Landmarks = 3;

    private readonly Game _game;
    private readonly Image _icon = Build.Icon("", ChestSize);
    private readonly IconLabel _eventCurrency = Build.Chip();
    private readonly CurrencyButton _keys = Build.Price("open_now").Align(CrossAlignment.Fill);
    private readonly IAPSaleButton _product = new();
    private readonly BuildingSlideshow[] _landmarks;
    private readonly Component _banner;
    private readonly FlowGridLayoutGroup _grid = Build.FlowGrid(new Vector2(ItemWidth, ItemHeight), Build.Near);
    private readonly List<SceneObject> _items = [];

    public TreasureChestContentsPopup(GameStage stage)
    {
        _game = stage.Game;
        _landmarks = [.. Enumerable.Range(0, Landmarks).Select(_ => new BuildingSlideshow(_game.IslandsManager).High(BannerHeight).Grow())];
        _banner = Build.Section("chest_one_landmark", Build.Row(Build.Near, _landmarks));
        _keys.Button.Clicked += () => _game.TreasureChestManager.BuyChestWithKeys(Request!.TreasureChest);
        this.In(Build.PopupFrame(
            default,
            Tone.Blue,
            Build.Row(
                Build.Edge,
                Build.Column(Build.Far, _icon.With(_eventCurrency, 0.5f, 0.94f).Centred(), _keys, _product).Wide(340),
                Build.Scrolled(Build.Column(Build.Far, _banner, _grid)).High(640).Grow()),
            width: Build.Large));
    }

    public override string AnalyticsScreenName => "treasure_chest_contents";

    protected override void OnPopupOpen(TreasureChestContentsPopupRequest request)
    {
        var (chest, settings) = (request.TreasureChest, TreasureChestAssetSettingsAssetCollection.GetAsset(request.TreasureChest.Properties.TreasureChestType));
        Window!.Header.SetTitle(chest.Name);
        Window.Header.ApplyStyle(settings.PopupHeaderStyleSettings);
        _icon.Sprite = settings.Icon;
        _keys.Initialize(chest.Properties.Cost, _game.Balance);
        ShowEventCurrency(chest.GetGuaranteedEventCurrency());
        _product.Object.IsActive = chest.ShopProductBundle != null;
        if (chest.ShopProductBundle is { } bundle)
        {
            _product.Initialize(
                _game.Get<IAPStore>(), bundle.NormalStoreProduct, bundle.SaleStoreProduct, request.IsOnSaleOverride ?? bundle.IsOnSale,
                IapSource.TreasureChestPopup, ClosePopup);
        }
        _banner.Object.IsActive = chest.ContainsGuaranteedLandmark;

        // Two rows fit if there are no landmarks above them.
        (_grid.Constraint, _grid.ConstraintCount) = chest.ContainsGuaranteedLandmark
            ? (FlowGridLayoutGroup.ConstraintType.FixedColumnCount, Columns)
            : (FlowGridLayoutGroup.ConstraintType.FixedRowCount, Rows);
        if (chest.ContainsGuaranteedLandmark)
        {
            var landmarks = GetBuildings(BuildingRarity.Legendary);
            foreach (var (index, slot) in _landmarks.Index())
                slot.Initialize(landmarks, index * 0.8f);
        }
        foreach (var item in chest.GetAllRewards())
        {
            if (item.Key != nameof(CurrencyType.LevelUp) || !_game.XPLevel.HasReachedMaxLevel)
                Add(item);
        }
    }

    protected override void OnPopupClosed()
    {
        _items.ForEach(item => item.Destroy());
        _items.Clear();
        _keys.Deinitialize();
        base.OnPopupClosed();
    }

    // Tickets or presents that the chest always contains while their event runs.
    private void ShowEventCurrency(Currency currency)
    {
        _eventCurrency.Object.IsActive = currency.Value > 0;
        if (currency.Value <= 0)
            return;
        _eventCurrency.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite;
        _eventCurrency.Words!.LocalizedString = Localization.Integer(currency.Value, NumberFormatting.PlusX);
    }

    private void Add(TreasureChestItemProperties item)
    {
        var view = IsBuildingCurrency(item.Key) ? CreateBuildings(item.Key) : CreateCurrency(item.Key.ToCurrencyType());
        if (item.VisibleOdds.Odds < 1)
        {
            var odds = Build.Chip(text: new UIText(GetOdds(item.VisibleOdds.Odds)));
            odds.Picture!.Object.IsActive = false;
            view.With(odds, 0.5f, 0.9f);
        }
        view.Object.SetParent(_grid.Object);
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
        var view = new BuildingSlideshow(_game.IslandsManager);

        // Initialize starts a routine, so the card must be part of the popup before.
        view.Object.SetParent(_grid.Object);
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

    private List<BuildingProperties> GetBuildings(BuildingRarity rarity) =>
        _game.Properties.BuildingPropertiesList.GetTreasureChestBuildings(rarity).Shuffle();
}
