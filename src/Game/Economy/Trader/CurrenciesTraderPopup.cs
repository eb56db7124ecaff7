using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The trader swaps what the player has for what he needs. What is missing for it is red.</summary>
public sealed class CurrenciesTraderPopup : Popup<CurrenciesTraderPopupRequest>
{
    private const float ItemSize = 112;

    private static readonly Colour Missing = Colour.Hex(0xFF5F50);

    private readonly Core.Game _game;
    private readonly QVBText _text = Build.Strong().Middle().Wrapped();
    private readonly Component _costs = Build.Row(Build.Near), _gains = Build.Row(Build.Near);
    private readonly Image _arrow = Build.Icon("arrow", 64);
    private readonly DateTimeTimerView _timer = Build.Countdown();

    public CurrenciesTraderPopup(GameStage stage)
    {
        _game = stage.Game;
        PurchaseButton.Clicked += OnPurchaseClicked;
        var leave = Build.Button("perhaps_later", Tone.Red);
        leave.Clicked += OnCloseClicked;
        var deal = Build.Row(Build.Near, Build.Well(_costs).Grow(), _arrow, Build.Well(_gains).Grow()).High(190);
        var trader = Build.Framed(Surfaces.Well, Build.Person("marlo-sly", 440), new Insets(8, 0, 8, 12));
        this.In(Build.Window(
            "currenciesTrader",
            Tone.Blue,
            Build.Row(Build.Far, trader, Build.Column(Build.Near, _text, deal, _timer).Grow()),
            Build.Row(Build.Near, PurchaseButton.Grow(), leave.Grow())));
    }

    public QVBButton PurchaseButton { get; } = Build.Button("trade");

    public override string AnalyticsScreenName => "currency_trader";

    protected override void OnPopupOpen(CurrenciesTraderPopupRequest request)
    {
        var (offer, trader) = (request.CurrentOffer, _game.CurrenciesTrader);
        Fill(_costs, offer.FromCurrencies, marksMissing: true);
        Fill(_gains, offer.ToCurrencies, marksMissing: false);
        _arrow.Transform.SetFlipped(Reading.IsRightToLeft);
        _timer.StartTimer(offer.EndTime);
        _text.LocalizedString = !trader.HasVisitedTrader
            ? Localization.Format(
                Localization.Key("currenciesTrader.korv2.greetings"), Localization.Key("reporter_alice"), Localization.Key("currenciesTrader"))
            : Localization.Key("currenciesTrader.offer");
        trader.SetHasVisitedTrader();
        offer.SetOfferViewed();
    }

    private void Fill(Component row, Currencies currencies, bool marksMissing)
    {
        row.Object.DestroyChildren();
        foreach (var currency in currencies)
        {
            var item = Build.Reward(size: ItemSize);
            item.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default);
            item.Words!.LocalizedString = Localization.Integer(currency.Value);
            if (marksMissing && !_game.Balance.CanAfford(currency))
                item.Words.White(Tone.Red).Colour = Missing;
            item.Object.SetParent(row.Object);
        }
    }

    // What he has of it, and what it costs.
    private void ShowMissing(CurrenciesTraderOffer offer)
    {
        var missing = offer.FromCurrencies.Where(currency => !_game.Balance.CanAfford(currency)).Select(currency => Localization.Format(
            "{0}: {1}/{2}", CurrencySpriteAssetCollection.GetAsset(currency.ToCurrencyType()).PluralName,
            Localization.Integer(_game.Balance.GetValue(currency.Name)), Localization.Integer(currency.Value)));
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("currency_trader_missing")
            .SetTexts(Localization.Key("currenciesTrader.missingCurrencies"), missing.First())
            .SetLeftButton(Localization.Key("ok")));
    }

    // An offer that has ended meanwhile is gone, whatever the player has.
    private void OnPurchaseClicked()
    {
        var offer = Request?.CurrentOffer;
        if (offer is { HasExpired: false, CanAfford: false })
        {
            ShowMissing(offer);
            return;
        }
        if (offer is { HasExpired: false })
            AudioManager.PlayClip(Clip.FogHorn, volumeScale: 0.25f);
        ClosePopup();
        offer?.Purchase(earnSource: null);
    }
}
