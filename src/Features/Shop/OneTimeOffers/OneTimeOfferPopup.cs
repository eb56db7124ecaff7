using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>
/// Shows a one-time offer of a building or a chest. Closing the popup declines the offer, so the player has to confirm that.
/// </summary>
public sealed class OneTimeOfferPopup : Popup<OneTimeOfferPopupRequest>
{
    private const float CardHeight = 460, ChestSize = 280;

    private readonly Game _game;
    private readonly BuildingImage _building;
    private readonly TextBadge _discountBadge = Build.Burst(size: 110);
    private readonly CurrencySaleButton _buildingButton = Build.SalePrice("one_time_offer_buy").Align(CrossAlignment.Fill);
    private readonly FrameViewWithHeader _chest;
    private readonly Image _chestIcon = Build.Icon("", ChestSize);
    private readonly IAPSaleButton _chestButton = new(isExplained: true);
    private readonly QVBText _chestNote = Build.Strong("one_time_offer_text").Middle().Wrapped();
    private string _analyticsScreenName = "one_time_offer_";

    public OneTimeOfferPopup(GameStage stage)
    {
        _game = stage.Game;
        _building = BuildingImage.Create(_buildingButton, showsRarity: false).Alone(isPrize: true);
        _building.Card.High(CardHeight).With(_discountBadge, 0.92f, 0.16f);
        _chest = Build.Card(default, Tone.Blue, _chestIcon, action: _chestButton).High(CardHeight);
        _buildingButton.Button.Clicked += () => (Request?.OneTimeOffer as OneTimeOfferBuilding)?.Purchase(_buildingButton.Price, ShowPrice);
        _chestButton.Button.Button.Clicked += Analytics.OneTimeOfferIAPIntentTreasureChest;
        _building.Card.Clicked += ShowInfo;
        _chest.Clicked += ShowInfo;
        this.In(Build.PopupFrame(
            "one_time_offer", Tone.Purple,
            Build.Column(Build.Far, _building.Card, _chest, _chestNote), width: Build.Narrow));
    }

    public override string AnalyticsScreenName => _analyticsScreenName;

    protected override void OnPopupOpen(OneTimeOfferPopupRequest request)
    {
        var offer = request.OneTimeOffer;
        Listen<Action>(ClosePopup, on => offer.OfferStoppedEvent += on, on => offer.OfferStoppedEvent -= on);
        _building.Object.IsActive = offer is OneTimeOfferBuilding;
        _chest.Object.IsActive = _chestNote.Object.IsActive = offer is OneTimeOfferTreasureChest;
        if (offer is OneTimeOfferBuilding building)
            Show(building);
        else if (offer is OneTimeOfferTreasureChest { IsActive: true } chest)
            Show(chest);
        else
            Refuse(request);
    }

    protected override void OnHandleCloseClicked() => _game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest("one_time_offer_confirm_close")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("confirmspend.sure"), Localization.Key("limited_time_offer_close"))
            .SetLeftButton(Localization.Key("transfer_accept_confirm_yes"), () => Request?.OneTimeOffer.IgnoreOffer())
            .SetRightButton(Localization.Key("transfer_accept_confirm_no")));

    private void Show(OneTimeOfferBuilding offer)
    {
        var building = offer.BuildingProperties!;
        _building.Initialize(building, offer.BuildingImageData!);
        _building.WarnAboutSurface(building, _game.IslandsManager);
        _discountBadge.TryShowSalePercentage(offer.CurrentDiscountPercentage, animated: true);
        ShowPrice();
        _analyticsScreenName = "one_time_offer_building";
        Analytics.LogOneTimeOfferBuildingView(building.BaseKey, _game.XPLevel.Level);
        Analytics.PresentOffer("one_time_offer_building");
    }

    private void ShowPrice()
    {
        if (Request?.OneTimeOffer is OneTimeOfferBuilding { BuildingProperties: not null } offer)
            _buildingButton.Initialize(offer.DiscountedPrice, offer.NormalPrice, _game.Balance);
    }

    private void Show(OneTimeOfferTreasureChest offer)
    {
        var (chest, type) = (offer.TreasureChest!, offer.TreasureChest!.Properties.TreasureChestType);
        _chest.ApplyStyle(type);
        _chest.Name.LocalizedString = chest.Name;
        _chestIcon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);
        _chestButton.Initialize(_game.Get<IAPStore>(), offer.OriginalChestIAP!, offer.DiscountedChestIAP, isOnSale: true, IapSource.OneTimeOffer);
        _game.GameStats.IAPViewed();
        _analyticsScreenName = "one_time_offer_treasure_chest";
        Analytics.LogOneTimeOfferTreasureChestView(type, _game.XPLevel.Level);
        Analytics.PresentOffer("one_time_offer_chest");
    }

    // The store may have withdrawn the chest.
    private void Refuse(OneTimeOfferPopupRequest request)
    {
        Log.Error("Invalid OneTimeOffer type in OneTimeOfferPopup.");
        _game.PopupManager.ClosePopup(request, instant: true);
    }

    private void ShowInfo()
    {
        if (Request?.OneTimeOffer is OneTimeOfferBuilding { BuildingProperties: { } building, BuildingImageData: { } imageData })
            _game.PopupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, imageData, BuildingObtainSource.OneTimeOffer));
        else if (Request?.OneTimeOffer is OneTimeOfferTreasureChest { TreasureChest: { } chest })
            _game.PopupManager.RequestInActiveSequence(new TreasureChestContentsPopupRequest(chest, isOnSaleOverride: true));
    }
}
