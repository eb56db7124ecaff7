using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Card of a chest that costs keys or a waiting time. A click on the card shows what the chest can contain, or buys it at once.</summary>
public sealed class RegularTreasureChestShopItemView : BaseTreasureChestShopItemView
{
    private readonly Game _game;
    private readonly IAPSaleButton _productButton = new(isExplained: true);
    private readonly QVBButton _info = Build.IconButton("info", size: 52);
    private readonly Component _sparkles;

    public RegularTreasureChestShopItemView(Game game, TreasureChest chest, string? bannerKey)
        : base(chest)
    {
        _game = game;
        var promise = Build.Chip("experience", $"chest_promise_{chest.Properties.TreasureChestType}".ToLowerInvariant());
        var card = CreateCard(promise, Build.Column(Build.Tight, KeysButton, _productButton), FindLandmarks());
        _sparkles = SaleSparkles.Over(card.Picture);
        if (bannerKey != null)
            card.With(Build.Flag(bannerKey, Tone.Purple), 0.3f, 0.14f);
        card.With(_info, 0.88f, 0.17f).Clicked += OnCardClicked;
        _info.Clicked += ShowContents;
        KeysButton.Button.Clicked += BuyWithKeys;
        card.Object.Add(this);
    }

    public CurrencyButton KeysButton { get; } = Build.Price().Align(CrossAlignment.Fill);

    private bool IsBest => TreasureChest.Properties.TreasureChestType is TreasureChestType.Diamond;

    public override void Refresh()
    {
        base.Refresh();
        var bundle = TreasureChest.ShopProductBundle!;
        KeysButton.Initialize(TreasureChest.Properties.Cost, _game.Balance);
        _productButton.Initialize(_game.Get<IAPStore>(), bundle.NormalStoreProduct, bundle.SaleStoreProduct, bundle.IsOnSale, IapSource.ShopPopup);
        _sparkles.Object.IsActive = bundle.IsOnSale || IsBest;
        _info.Object.IsActive = _game.Properties.FeatureFlagProperties.InstantlyBuyTreasureChestEnabled;
    }

    private IReadOnlyList<BuildingProperties> FindLandmarks() => IsBest
        ? _game.Properties.BuildingPropertiesList.GetTreasureChestBuildings(BuildingRarity.Legendary).Shuffle()
        : [];

    private void OnCardClicked()
    {
        if (!_info.Object.IsActive)
            ShowContents();
        else if (_game.Balance.CanAfford(TreasureChest.Properties.Cost))
            BuyWithKeys();
        else
            _productButton.Button.Button.Click();
    }

    private void ShowContents() => _game.PopupManager.RequestInActiveSequence(new TreasureChestContentsPopupRequest(TreasureChest));

    private void BuyWithKeys() => _game.TreasureChestManager.BuyChestWithKeysWithConfirmation(TreasureChest);
}
