using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Shows an offer of the trader, or which currencies the player lacks for it. At the first visit, the trader introduces himself.
/// </summary>
public sealed class CurrenciesTraderPopup : ToggleableInteractionPopup<CurrenciesTraderPopupRequest>
{
    private const float ItemSize = 112, DealSeconds = 0.8f;

    private static readonly Colour Missing = Colour.Hex(0xFF5F50);

    private readonly Game _game;
    private readonly SpeechBalloon _balloon = new(Build.Body(), Build.Strong().Middle().Wrapped());
    private readonly Component _costs = Build.Row(Build.Near), _gains = Build.Row(Build.Near), _missing = Build.Column(Build.Tight);
    private readonly Component _deal, _answers;
    private readonly PaddingBox _missingWell, _gainsWell;
    private readonly Image _arrow = Build.Icon("arrow", 64);
    private readonly DateTimeTimerView _timer = Build.Countdown();
    private readonly NumberTweener _prices;

    public CurrenciesTraderPopup(GameStage stage)
    {
        _game = stage.Game;
        PurchaseButton.Clicked += OnPurchaseClicked;
        ContinueButton.Clicked += OnContinueClicked;
        var leave = Build.Button("perhaps_later", Tone.Red);
        leave.Clicked += static () => AudioManager.PlayClip(Clip.ButtonClick);
        leave.Clicked += OnCloseClicked;
        _gainsWell = Build.Well(_gains);
        _deal = Build.Column(
            Build.Near, Build.Row(Build.Near, Build.Well(_costs).Grow(), _arrow, _gainsWell.Grow()).High(190), _timer);
        _missingWell = Build.Well(_missing);
        _answers = Build.Row(Build.Near, PurchaseButton.Grow(), leave.Grow());
        var trader = Build.Scene(Build.Shore().Over(Build.Person("marlo-sly", 440), 0.5f, 1)).Wide(390).High(450);
        var window = Build.PopupFrame(
            "currenciesTrader",
            Tone.Blue,
            Build.Row(Build.Far, trader, Build.Column(Build.Far, _balloon, _deal, _missingWell).Centred().Grow()),
            _answers);
        window.Object.Add(CanvasGroup);
        _prices = window.Object.Add(new NumberTweener { Duration = DealSeconds });
        this.In(window);
    }

    public QVBButton PurchaseButton { get; } = Build.Button("trade");

    /// <summary>Leads from the words of the trader to the offer.</summary>
    public QVBButton ContinueButton => _balloon.ContinueButton;

    public override string AnalyticsScreenName => "currency_trader";

    protected override void OnPopupOpen(CurrenciesTraderPopupRequest request)
    {
        base.OnPopupOpen(request);
        var (offer, trader) = (request.CurrentOffer, _game.CurrenciesTrader);
        Fill(_costs, offer.FromCurrencies, _game.Balance.CanAfford);
        Fill(_gains, offer.ToCurrencies, _ => true);
        _gainsWell.Object.Get<Surface>()!.IsEnabled = offer.ToCurrencies.KeyCount > 1;
        _arrow.Transform.SetFlipped(TextDirection.IsRightToLeft);
        _timer.StartTimer(offer.EndTime);
        if (trader.HasVisitedTrader)
        {
            ShowDeal(offer);
        }
        else
        {
            trader.SetHasVisitedTrader();
            var words = Localization.Format(
                Localization.Key("currenciesTrader.korv2.greetings"), LocalizationCache.Alice, Localization.Key("currenciesTrader"));
            Show(null, words, "continue_message_simple");
        }
        _balloon.Hide();
    }

    protected override void OnPopupOpened()
    {
        base.OnPopupOpened();
        _balloon.DialogTweener.PlayFromStart();
    }

    private static void Fill(Component row, Currencies currencies, Func<Currency, bool> isAffordable)
    {
        row.Object.DestroyChildren();
        foreach (var currency in currencies)
        {
            // More than two currencies share the space of two.
            var item = Build.Reward(size: ItemSize * 2 / Math.Max(2, currencies.KeyCount));
            item.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default);
            item.Words!.LocalizedString = Localization.Integer(currency.Value);
            if (!isAffordable(currency))
                item.Words.White(Tone.Red).Colour = Missing;
            item.Object.SetParent(row.Object);
        }
    }

    /// <param name="content">Null if the trader only talks.</param>
    /// <param name="next">The text key of the button that leads to the offer.</param>
    private void Show(Component? content, ILocalizedString words, string? next = null)
    {
        _balloon.ShowDialog(words, Localization.EmptyLocalizedString, next != null, next == null ? null : Localization.Key(next));
        _missingWell.Object.IsActive = content == _missingWell;
        _deal.Object.IsActive = _answers.Object.IsActive = content == _deal;
    }

    private void ShowDeal(CurrenciesTraderOffer offer)
    {
        Show(_deal, Localization.Key("currenciesTrader.offer"));
        offer.SetOfferViewed();
    }

    // Shows the player's amount and the price for each currency of which the player has too little.
    private void ShowMissing(CurrenciesTraderOffer offer)
    {
        _missing.Object.DestroyChildren();
        foreach (var price in offer.FromCurrencies.Where(price => !_game.Balance.CanAfford(price)))
        {
            var row = new MissingCurrencyView();
            row.Initialize(price, _game.Balance.GetValue(price.Name));
            row.Object.SetParent(_missing.Object);
        }
        Show(_missingWell, Localization.Key("currenciesTrader.missingCurrencies"), "ok");
    }

    private void OnContinueClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (Request is { } request && _game.CurrenciesTrader.CurrentOffer != null)
            ShowDeal(request.CurrentOffer);
        else
            ClosePopup();
    }

    private void OnPurchaseClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (Request is not { CurrentOffer: var offer })
            return;

        // An expired offer can't be accepted, whether or not the player could pay. The trader may already have another one.
        if (offer.HasExpired)
            ClosePopup();
        else if (!offer.CanAfford)
            ShowMissing(offer);
        else
            StartRoutine(Pay(offer));
    }

    // The amounts of the price count down to 0 before the purchase.
    private IEnumerator Pay(CurrenciesTraderOffer offer)
    {
        Interactable = false;
        _prices.StartTweening(1, 0, share =>
        {
            foreach (var (price, item) in offer.FromCurrencies.Zip(_costs.Object.GetInChildren<IconLabel>()))
                item.Words!.LocalizedString = Localization.Integer((long)(price.Value * share));
        });
        while (_prices.IsTweening)
        {
            AudioManager.PlayClip(Clip.Click, volumeScale: 0.8f);
            yield return new WaitRealSeconds(0.06);
        }
        if (IsClosing)
            yield break;
        AudioManager.PlayClip(Clip.FogHorn, volumeScale: 0.25f, delay: 0.8f);
        offer.Purchase(earnSource: null);
        ClosePopup();
    }
}
