/*
 * Presents a crane offer with its countdown and a button that fits the way it is paid for, by
 * currency or by store product. OnPopupOpen chooses the button by the type of the offer and
 * subscribes ClosePopup to the award event. OnCurrencyClicked only starts the purchase; the award
 * closes the popup. Release ends the subscription, both on closing and on destruction.
 */
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Cranes for good, for those who have waited for one too often.</summary>
public sealed class CraneOfferPopup : Popup<CraneOfferPopupRequest>, IPopupTemplate
{
    private Core.Game _game = null!;
    /// <summary>
    /// Null whenever no offer is bound, that is before the first opening and after Release.
    /// </summary>
    private CraneOffer? _craneOffer;

    public required DateTimeTimerView TimerView { get; init; }

    public required QVBText CranesText { get; init; }

    public required CurrencyButton CurrencyButton { get; init; }

    public required IAPSaleButton IAPSaleButton { get; init; }

    public override string AnalyticsScreenName => "crane_offer";

    public static Popup Create()
    {
        var (timer, cranes) = (Build.Timer(), Build.Reward("crane", size: 220));
        var (buy, product) = (Build.Price("crane_offer_buy"), IAPSaleButton.Create());
        var later = Build.Button("perhaps_later", Tone.Gray).High(100);
        var popup = new CraneOfferPopup
        {
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            CranesText = cranes.Words!,
            CurrencyButton = buy,
            IAPSaleButton = product,
        };
        buy.Button.Clicked += popup.OnCurrencyClicked;
        later.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "crane_offer_title",
            Tone.Purple,
            Build.Column(Build.Near, cranes, Build.Strong("crane_offer_text").Middle().Wrapped(), timer.Centred()),
            Build.Row(Build.Near, buy.Grow(), product.Grow(), later.Grow()),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(CraneOfferPopupRequest request)
    {
        _craneOffer = request.CraneOffer;
        // Closing hangs on the award and not on the click, so a spend that fails leaves the popup
        // open for another try.
        _craneOffer.OfferAwardedEvent += ClosePopup;
        TimerView.StartTimer(_craneOffer.EndDateTime);
        CranesText.LocalizedString = Localization.Integer(_craneOffer.Cranes, NumberFormatting.PlusX);
        // Both buttons are set at each opening, so one that was hidden for an earlier offer comes
        // back when it is needed.
        CurrencyButton.Object.IsActive = _craneOffer is CraneOfferCurrency;
        IAPSaleButton.Object.IsActive = _craneOffer is CraneOfferIAP;
        if (_craneOffer is CraneOfferCurrency { Price: var price })
        {
            CurrencyButton.Initialize(price, _game.Balance);
            AnalyticsEvents.LogEvent("present_offer", ("id", "crane_offer_currency"));
        }
        else if (_craneOffer is CraneOfferIAP { Product: { } product, RegularProduct: { } regular })
        {
            // Reached only when the offer has both products, as the button takes the regular one
            // beside the one on sale.
            IAPSaleButton.Initialize(_game.IAPStore, regular, product, isOnSale: true);
            // Only this branch counts as a view of a store product; an offer for currency is
            // logged as presented but not counted here.
            _game.GameStats.IAPViewed();
            AnalyticsEvents.LogEvent("present_offer", ("id", "crane_offer_iap"));
        }
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        // Covers a popup that is destroyed while it is open. After a normal close _craneOffer is
        // null already, and the unsubscribing is skipped.
        Release();
        base.OnDestroyed();
    }

    /// <summary>
    /// For an offer that is not paid in currency the cast gives null, and the click does no more
    /// than play its sound.
    /// </summary>
    private void OnCurrencyClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        (_craneOffer as CraneOfferCurrency)?.PurchaseOffer();
    }

    private void Release()
    {
        // The unsubscribing needs the reference, so it has to come before the field is cleared.
        // Otherwise the offer would keep calling ClosePopup on this popup.
        if (_craneOffer != null)
            _craneOffer.OfferAwardedEvent -= ClosePopup;
        _craneOffer = null;
        CurrencyButton.Deinitialize();
    }
}
