using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Announces the currency exchange, and lets the player trade.</summary>
public sealed class CurrencyExchangeAnnouncementPopupRequest(
    LoadedAsset loadedAsset, Action? closeCallback, CurrencyExchangeLiveOpsEvent currencyExchangeLiveOpsEvent)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public CurrencyExchangeLiveOpsEvent CurrencyExchangeLiveOpsEvent => currencyExchangeLiveOpsEvent;
}

/// <summary>
/// Lets the player exchange currencies with a boat as slider: the nearer it is to the trader, the more is exchanged. Nothing is exchanged
/// before the player clicks the button.
/// </summary>
public sealed class CurrencyExchangeAnnouncementPopup : Popup<CurrencyExchangeAnnouncementPopupRequest>
{
    private readonly Balance _balance;
    private readonly CurrencyExchangeSlider _harbour = new();
    private readonly EventPresentationView _stage;
    private Action? _closeCallback;
    private HUDHint? _hint;

    public CurrencyExchangeAnnouncementPopup(GameStage stage)
    {
        _balance = stage.Game.Balance;
        _stage = new EventPresentationView(_harbour, Tone.Gold);
        _stage.CloseButton.Clicked += OnCloseClicked;
        _stage.Button.Clicked += OnTradeClicked;
        _stage.Button.RefusedEvent += ExplainMissingKeys;
        _harbour.ShareChangedEvent += OnSliderValueChanged;
        this.In(_stage.Sky, _harbour, _stage.Button);
    }

    public override string AnalyticsScreenName => "currency_exchange_event_announcement";

    protected override void OnPopupOpen(CurrencyExchangeAnnouncementPopupRequest request)
    {
        _closeCallback = request.CloseCallback;
        var exchange = request.CurrencyExchangeLiveOpsEvent;
        Listen<Action<LiveOpsEvent>>(
            _ => ClosePopup(), on => exchange.LiveOpsEventExpiredEvent += on, on => exchange.LiveOpsEventExpiredEvent -= on);
        _stage.Announce(request.LoadedAsset, request.EndTime);
        _harbour.Initialize(exchange, request.LoadedAsset.GetImage(AnnouncementPopupRequest.BackgroundImageKey));
        OnSliderValueChanged();
    }

    protected override void OnPopupClosed()
    {
        _stage.CountDown(null);
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }

    private void OnSliderValueChanged() => _stage.Button.IsInteractable = _harbour.Share > 0;

    private void OnTradeClicked()
    {
        if (Request!.CurrencyExchangeLiveOpsEvent.TradeCurrencies(_harbour.Share))
            ClosePopup();
    }

    private void ExplainMissingKeys()
    {
        var exchange = Request!.CurrencyExchangeLiveOpsEvent;
        var smallestPrice = new Currency(exchange.FromCurrency, exchange.GetPrice(1));
        if (CurrencySpriteAssetCollection.GetSource(smallestPrice, _balance) is { } text)
            HUDHint.Explain(_stage.Button, text, ref _hint);
    }
}
