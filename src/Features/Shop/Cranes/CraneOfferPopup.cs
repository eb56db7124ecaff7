using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Offers permanent cranes to a player who has often waited for one.</summary>
public sealed class CraneOfferPopup : Popup<CraneOfferPopupRequest>
{
    private readonly Game _game;
    private readonly DateTimeTimerView _timer = Build.Countdown();
    private readonly IconLabel _cranes = Build.Reward("crane", size: 220);
    private readonly IAPSaleButton _productButton = new();

    public CraneOfferPopup(GameStage stage)
    {
        _game = stage.Game;
        CurrencyButton.Button.Clicked += OnBuyClicked;
        var later = Build.Button("perhaps_later", Tone.Red).High(100);
        later.Clicked += OnCloseClicked;
        this.In(Build.PopupFrame(
            "crane_offer_title",
            Tone.Purple,
            Build.Column(Build.Near, _cranes, Build.Strong("crane_offer_text").Middle().Wrapped(), _timer.Centred()),
            Build.Row(Build.Near, CurrencyButton.Grow(), _productButton.Grow(), later.Grow()),
            width: Build.Narrow));
    }

    public CurrencyButton CurrencyButton { get; } = Build.Price("crane_offer_buy");

    public override string AnalyticsScreenName => "crane_offer";

    protected override void OnPopupOpen(CraneOfferPopupRequest request)
    {
        var offer = request.CraneOffer;
        Listen<Action>(ClosePopup, on => offer.OfferAwardedEvent += on, on => offer.OfferAwardedEvent -= on);
        _timer.StartTimer(offer.EndDateTime);
        _cranes.Words!.LocalizedString = Localization.Integer(offer.Cranes, NumberFormatting.PlusX);
        CurrencyButton.Object.IsActive = offer is CraneOfferCurrency;
        _productButton.Object.IsActive = offer is CraneOfferIAP;
        if (offer is CraneOfferCurrency { Price: var price })
            CurrencyButton.Initialize(price, _game.Balance);
        else if (offer is CraneOfferIAP { Product: { } product, LowestValueProduct: { } regular })
            _productButton.Initialize(_game.Get<IAPStore>(), regular, product, isOnSale: true, IapSource.CraneOffer);
        offer.ViewOffer();
    }

    private void OnBuyClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        (Request?.CraneOffer as CraneOfferCurrency)?.PurchaseOffer();
    }
}
