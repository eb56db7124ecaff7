using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// The player is short of a price. He may pay in gold, take a pack of what is missing, or learn where more comes from. Whoever wanted to
/// be paid is answered once, whatever happens.
/// </summary>
public sealed class MoreCashGoldPopup : Popup<MoreCashGoldPopupRequest>, IPopupTemplate
{
    private Core.Game _game = null!;
    private Action<bool>? _purchaseCallback;
    private CurrencyType _missingType;

    public required CurrencyView MissingView { get; init; }

    public required QVBText BodyText { get; init; }

    /// <summary>All in gold, then what is left in cash and the rest in gold.</summary>
    public required IReadOnlyList<BuyMoreCurrencyButton> PaymentButtons { get; init; }

    /// <summary>The pack that would help.</summary>
    public required StoreProductLine PackLine { get; init; }

    /// <summary>Leads to all packs.</summary>
    public required QVBButton ShopButton { get; init; }

    public required QVBButton LeaveButton { get; init; }

    public override string AnalyticsScreenName => "more_cash_gold";

    public static Popup Create()
    {
        var (icon, amount) = (Build.Icon("", 132), Build.Title().Middle());
        var body = Build.Strong().Middle().Wrapped();
        BuyMoreCurrencyButton[] buttons = [BuyMoreCurrencyButton.Create(), BuyMoreCurrencyButton.Create()];
        var shop = Build.Tool("shop", size: 68);
        var pack = StoreProductLine.Create(more: shop);
        var leave = Build.Button("perhaps_later", Tone.Gray).AtLeast(320);
        var popup = new MoreCashGoldPopup
        {
            MissingView = icon.Object.Add(new CurrencyView
            {
                CurrencyComponents =
                [
                    icon.Object.Add(new CurrencyIconView { Icon = icon, CurrencySpriteType = CurrencySpriteType.Special }),
                    amount.Object.Add(new CurrencyAmountView { AmountText = amount, NumberFormatting = NumberFormatting.MinusX }),
                ],
            }),
            BodyText = body,
            PaymentButtons = buttons,
            PackLine = pack,
            ShopButton = shop,
            LeaveButton = leave,
        };
        foreach (var button in buttons)
            button.Button.Clicked += () => popup.Pay(button.Currencies);
        leave.Clicked += popup.OnCloseClicked;
        shop.Clicked += popup.OnGoToBankClicked;
        return popup.In(Build.Window(
            default,
            Tone.Blue,
            Build.Column(Build.Near, icon, amount.Ink(Tints.Warning), body, pack),
            Build.Row(Build.Near, buttons[0].Grow(), buttons[1].Grow(1.6f), leave),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(MoreCashGoldPopupRequest request)
    {
        _purchaseCallback = request.PurchaseCallback;
        var missing = _game.Balance.MissingCurrencies(request.PurchasePrice);
        if (missing.IsEmpty)
        {
            ClosePopup(instant: true);
            return;
        }
        var (type, name) = missing.Contains(CurrencyType.Gold) ? (CurrencyType.Gold, "gold") : (CurrencyType.Cash, "cash");
        Window!.Header.SetTitle(Localization.Format(Localization.Key("not_enough_x"), Localization.Key(name)));
        MissingView.Initialize(missing.GetCurrency(type));
        _missingType = type;
        var pack = _game.ShopManager.FindBundle(missing.GetCurrency(type));
        PackLine.Initialize(_game, pack?.ActiveProduct, () => PayWithPack(request));

        var options = type == CurrencyType.Gold ? [] : GetPaymentOptions(request);
        BodyText.LocalizedString = Localization.Key(options.Count > 0 ? "cash_or_gold" : $"where_{name}_comes_from");
        for (var index = 0; index < PaymentButtons.Count; index++)
        {
            PaymentButtons[index].Object.IsActive = index < options.Count;
            if (index < options.Count)
                PaymentButtons[index].Initialize(options[index]);
        }
        LeaveButton.Object.IsActive = options.Count == 0;
    }

    protected override void OnPopupClose(bool instant)
    {
        Answer(isPaid: false);
        base.OnPopupClose(instant);
    }

    private static long GetGoldCostForMissingCash(long heldCash, long cashPrice, long goldPrice) =>
        Currency.Multiply(goldPrice, 1 - (heldCash / (decimal)cashPrice));

    // The gold that stands in for cash comes on top of what the price asks in gold anyway, such as the hire of a crane.
    private List<Currencies> GetPaymentOptions(MoreCashGoldPopupRequest request)
    {
        List<Currencies> options = [];
        var (goldPrice, ownGold) = (request.MaxGoldPrice, request.PurchasePrice.GetCurrency(CurrencyType.Gold));
        var (cash, gold) = (_game.Balance.GetValue(CurrencyType.Cash), _game.Balance.GetValue(CurrencyType.Gold) - ownGold.Value);
        if (goldPrice > 0 && gold >= goldPrice)
            options.Add(new Currencies(ownGold + goldPrice));
        var rest = GetGoldCostForMissingCash(cash, request.PurchasePrice.GetValue(CurrencyType.Cash), goldPrice);
        if (cash >= 1 && rest >= 1 && rest < goldPrice && gold >= rest)
            options.Add(new Currencies([ownGold + rest, Currency.CashCurrency(cash)]));
        return options;
    }

    private void Pay(Currencies currencies)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _game.Balance.SpendCurrencies(currencies, CurrenciesSpentReason.CashExchange, isPaid =>
        {
            if (isPaid)
                Answer(isPaid: true);
        });
    }

    // The buyer is answered by the balance now. If the pack wasn't enough, that brings this very popup back, so it closes first.
    private void PayWithPack(MoreCashGoldPopupRequest request)
    {
        if (Request != request)
            return;
        var callback = _purchaseCallback;
        _purchaseCallback = null;
        ClosePopup();
        _game.Balance.SpendCurrencies(request.PurchasePrice, CurrenciesSpentReason.CashExchange, callback);
    }

    private void OnGoToBankClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        var shop = new ShopPopupRequest(_missingType);
        _game.PopupManager.RequestInActiveSequence(shop);
        _game.PopupManager.CloseAllPopupsBelow(shop);
    }

    // What the buyer does next may bring this very popup back, so it closes first.
    private void Answer(bool isPaid)
    {
        var callback = _purchaseCallback;
        _purchaseCallback = null;
        if (isPaid)
            ClosePopup();
        callback?.Invoke(isPaid);
    }
}
