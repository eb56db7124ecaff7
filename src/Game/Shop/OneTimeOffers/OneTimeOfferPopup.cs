/*
 * Shows a single offer, either a building sold for game currency or a treasure chest sold through
 * the store, in one window that holds a card for each. Create builds both cards and wires their
 * clicks once; OnPopupOpen then activates the card that fits the request's offer and fills it
 * through the matching Show. The offer can end the popup, as its OfferStoppedEvent is tied to
 * ClosePopup from opening to closing. A player who tries to close it gets a question first, and
 * his answer either ignores the offer or gives the window back.
 */
using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A building or a chest for once. Whoever leaves it is asked whether he means it.</summary>
public sealed class OneTimeOfferPopup : ToggleableInteractionPopup<OneTimeOfferPopupRequest>, IPopupTemplate
{
    private const float CardHeight = 460, ChestSize = 280;

    private Core.Game _game = null!;
    /// <summary>
    /// Only a prefix until Log completes it for the offer shown, as in "one_time_offer_building".
    /// </summary>
    private string _analyticsScreenName = "one_time_offer_";

    public required BuildingImage Building { get; init; }

    public required TextBadge DiscountBadge { get; init; }

    public required CurrencySaleButton BuildingButton { get; init; }

    public required Card Chest { get; init; }

    public required Image ChestIcon { get; init; }

    public required IAPSaleButton ChestButton { get; init; }

    public override string AnalyticsScreenName => _analyticsScreenName;

    public static Popup Create()
    {
        var (price, product) = (Build.SalePrice("one_time_offer_buy").Stand(Stand.Fill), IAPSaleButton.Create());
        var (building, icon, badge) = (BuildingImage.Create(price, showsRarity: false), Build.Icon("", ChestSize), Build.Burst(size: 110));
        var chest = Build.Card(default, Tone.Blue, icon, action: product).High(CardHeight);
        building.Card.High(CardHeight).With(badge, 0.92f, 0.16f);
        var window = Build.Window(
            "one_time_offer", Tone.Purple,
            Build.Column(Build.Far, building.Card, chest, Build.Strong("one_time_offer_text").Middle().Wrapped()), width: Build.Narrow);
        var popup = new OneTimeOfferPopup
        {
            CanvasGroup = window.Object.Add(new CanvasGroup()),
            Building = building,
            DiscountBadge = badge,
            BuildingButton = price,
            Chest = chest,
            ChestIcon = icon,
            ChestButton = product,
        };
        // The handlers are wired before there is any request, so they look up the offer at the
        // time of the click. With no request or with a chest the cast gives null and the click
        // does nothing.
        price.Button.Clicked += () => (popup.Request?.OneTimeOffer as OneTimeOfferBuilding)?.Purchase();
        building.Card.Clicked += popup.ShowInfo;
        chest.Clicked += popup.ShowInfo;
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(OneTimeOfferPopupRequest request)
    {
        base.OnPopupOpen(request);
        request.OneTimeOffer.OfferStoppedEvent += ClosePopup;
        // Both cards are set at each opening, so that neither keeps its state from an earlier
        // offer of the other kind.
        Building.Object.IsActive = request.OneTimeOffer is OneTimeOfferBuilding;
        Chest.Object.IsActive = request.OneTimeOffer is OneTimeOfferTreasureChest;
        if (request.OneTimeOffer is OneTimeOfferBuilding building)
            Show(building);
        else if (request.OneTimeOffer is OneTimeOfferTreasureChest { TreasureChest: { } treasureChest })
            Show(treasureChest);
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request?.OneTimeOffer is not { } offer)
            return;
        // The popup stays locked while the question is open, and "no" unlocks it. "Yes" only calls
        // IgnoreOffer: nothing here closes the popup, which is left to ClosePopup on
        // OfferStoppedEvent.
        Interactable = false;
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("one_time_offer_confirm_close")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(Localization.Key("confirmspend.sure"), Localization.Key("limited_time_offer_close"))
            .SetDismissable(PopupDismissableType.None)
            .SetLeftButton(Localization.Key("transfer_accept_confirm_yes"), offer.IgnoreOffer)
            .SetRightButton(Localization.Key("transfer_accept_confirm_no"), () => Interactable = true));
    }

    protected override void OnPopupClosed()
    {
        // Undoes the subscription of OnPopupOpen while Request still leads to the offer; otherwise
        // a later stop of that offer would call ClosePopup on a popup that no longer shows it.
        Request?.OneTimeOffer.OfferStoppedEvent -= ClosePopup;
        base.OnPopupClosed();
    }

    /// <summary>
    /// Needs an offer whose properties and image data are both there, since neither is checked
    /// here.
    /// </summary>
    private void Show(OneTimeOfferBuilding offer)
    {
        var building = offer.BuildingProperties!;
        Building.Initialize(building, offer.BuildingImageData!);
        DiscountBadge.TryShowSalePercentage(offer.CurrentDiscountPercentage, animated: true);
        BuildingButton.Initialize(offer.DiscountedPrice, offer.NormalPrice, _game.Balance);
        Log("building", "building", building.BaseKey);
    }

    private void Show(TreasureChest chest)
    {
        var (type, bundle) = (chest.Properties.TreasureChestType, chest.ShopProductBundle!);
        Chest.ApplyStyle(type);
        Chest.Name.LocalizedString = chest.Name;
        ChestIcon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);
        ChestButton.Initialize(_game.IAPStore, bundle.NormalStoreProduct, bundle.SaleStoreProduct, isOnSale: true);
        // Counted for chests alone, because they are sold through the IAP store while the building
        // is paid from the player's balance.
        _game.GameStats.IAPViewed();
        Log("treasure_chest", "chest", $"{type}");
    }

    /// <summary>
    /// Sets the screen name and sends two events whose names differ in form: for a chest,
    /// "one_time_offer_treasure_chest_seen" carries the type and the player's level, and
    /// "present_offer" carries the id "one_time_offer_chest".
    /// </summary>
    private void Log(string kind, string shortKind, string offer)
    {
        _analyticsScreenName = $"one_time_offer_{kind}";
        AnalyticsEvents.LogEvent($"one_time_offer_{kind}_seen", ("offer_name", offer), ("level", _game.XPLevel.Level));
        AnalyticsEvents.LogEvent("present_offer", ("id", $"one_time_offer_{shortKind}"));
    }

    /// <summary>
    /// Serves both cards. The patterns also demand the data that the info popup needs, so an offer
    /// without it opens nothing.
    /// </summary>
    private void ShowInfo()
    {
        if (Request?.OneTimeOffer is OneTimeOfferBuilding { BuildingProperties: { } building, BuildingImageData: { } imageData })
            _game.PopupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, imageData, BuildingObtainSource.OneTimeOffer));
        else if (Request?.OneTimeOffer is OneTimeOfferTreasureChest { TreasureChest: { } chest })
            _game.PopupManager.RequestInActiveSequence(new TreasureChestContentsPopupRequest(chest, isOnSaleOverride: true));
    }
}
