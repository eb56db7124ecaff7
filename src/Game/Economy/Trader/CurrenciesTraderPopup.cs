using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The trader swaps what the player has for what he needs. What is missing for it is red.</summary>
public sealed class CurrenciesTraderPopup : Popup<CurrenciesTraderPopupRequest>, IPopupTemplate
{
    private const float ItemSize = 112;

    private static readonly Colour Missing = Colour.Hex(0xFF5F50);

    private CurrenciesTrader _trader = null!;
    private Balance _balance = null!;

    public required QVBText BodyText { get; init; }

    public required Component Costs { get; init; }

    public required Component Gains { get; init; }

    /// <summary>Points from one to the other.</summary>
    public required Component Arrow { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required QVBButton PurchaseButton { get; init; }

    public override string AnalyticsScreenName => "currency_trader";

    public static Popup Create()
    {
        var body = Build.Strong().Middle().Wrapped();
        var (costs, arrow, gains, timer) = (Build.Row(Build.Near), Build.Icon("arrow", 64), Build.Row(Build.Near), Build.Timer());
        var (trade, leave) = (Build.Button("trade"), Build.Button("perhaps_later", Tone.Gray));
        var popup = new CurrenciesTraderPopup
        {
            BodyText = body,
            Costs = costs,
            Arrow = arrow,
            Gains = gains,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            PurchaseButton = trade,
        };
        trade.Clicked += popup.OnPurchaseClicked;
        leave.Clicked += popup.OnCloseClicked;
        var deal = Build.Row(Build.Near, Build.Well(costs).Grow(), arrow, Build.Well(gains).Grow()).High(190);
        return popup.In(Build.Window(
            "currenciesTrader",
            Tone.Blue,
            Build.Row(Build.Far, Build.Framed(Surfaces.Well, Build.Person("marlo-sly", 440), new Insets(8, 0, 8, 12)), Build.Column(Build.Near, body, deal, timer).Grow()),
            Build.Row(Build.Near, trade.Grow(), leave.Grow())));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_trader, _balance) = (stage.Game.CurrenciesTrader, stage.Game.Balance);
    }

    protected override void OnPopupOpen(CurrenciesTraderPopupRequest request)
    {
        var offer = request.CurrentOffer;
        Fill(Costs, offer.FromCurrencies, marksMissing: true);
        Fill(Gains, offer.ToCurrencies, marksMissing: false);
        Arrow.Transform.SetFlipped(Reading.IsRightToLeft);
        TimerView.StartTimer(offer.EndTime);
        PurchaseButton.IsInteractable = offer.CanAfford;
        BodyText.LocalizedString = !_trader.HasVisitedTrader
            ? Localization.Format(
                Localization.Key("currenciesTrader.korv2.greetings"), Localization.Key("reporter_alice"), Localization.Key("currenciesTrader"))
            : Localization.Key(offer.CanAfford ? "currenciesTrader.offer" : "currenciesTrader.missingCurrencies");
        _trader.SetHasVisitedTrader();
        offer.SetOfferViewed();
    }

    protected override void OnPopupClosed()
    {
        TimerView.StopTimer();
        base.OnPopupClosed();
    }

    private void Fill(Component row, Currencies currencies, bool marksMissing)
    {
        row.Object.DestroyChildren();
        foreach (var currency in currencies)
        {
            var item = Build.Reward(size: ItemSize);
            item.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default);
            item.Words!.LocalizedString = Localization.Integer(currency.Value);
            if (marksMissing && !_balance.CanAfford(currency))
                item.Words.White(Tone.Red).Colour = Missing;
            item.Object.SetParent(row.Object);
        }
    }

    // An offer that has ended meanwhile is gone, whatever the player has.
    private void OnPurchaseClicked()
    {
        var offer = Request?.CurrentOffer;
        if (offer is { HasExpired: false })
            AudioManager.PlayClip(Clip.FogHorn, volumeScale: 0.25f);
        ClosePopup();
        offer?.Purchase(earnSource: null);
    }
}
