using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Opens when the player can't pay a price. They can pay the missing cash in gold, take a pack of the missing currency, or learn where to
/// get more. The request tells its sender exactly once whether the price was paid.
/// </summary>
public sealed class MoreCashGoldPopup : Popup<MoreCashGoldPopupRequest>
{
    private readonly Game _game;
    private readonly Image _icon = Build.Icon("", 132);
    private readonly QVBText _missing = Build.Title().Middle().Ink(Palette.Warning);
    private CurrencyType _missingType;

    public MoreCashGoldPopup(GameStage stage)
    {
        _game = stage.Game;
        foreach (var button in PaymentButtons)
            button.Button.Clicked += () => OnPaymentClicked(button.Currencies);
        ShopButton.Clicked += OnGoToBankClicked;
        PackLine = new MoreCashGoldFrameView(_game, ShopButton);
        this.In(Build.PopupFrame(
            default,
            Tone.Blue,
            Build.Column(Build.Near, Build.Column(-Build.Tight, _icon, _missing), BodyText, PackLine),
            Build.Row(Build.Near, PaymentButtons[0].Grow(), PaymentButtons[1].Grow(1.6f)),
            width: 840));
    }

    public QVBText BodyText { get; } = Build.Strong().Middle().Wrapped();

    /// <summary>The first button is for a payment in gold only, the second one for all of the player's cash and the rest in gold.</summary>
    public IReadOnlyList<BuyMoreCurrencyButton> PaymentButtons { get; } = [new(), new()];

    /// <summary>A pack with enough of the missing currency.</summary>
    public MoreCashGoldFrameView PackLine { get; }

    public QVBButton ShopButton { get; } = Build.IconButton("shop", size: 68);

    public override string AnalyticsScreenName => "more_cash_gold";

    protected override void OnPopupOpen(MoreCashGoldPopupRequest request)
    {
        var missing = _game.Balance.MissingCurrencies(request.PurchasePrice);
        if (missing.IsEmpty)
        {
            ClosePopup(instant: true);
            return;
        }
        (_missingType, var name) = missing.Contains(CurrencyType.Gold) ? (CurrencyType.Gold, "gold") : (CurrencyType.Cash, "cash");
        var amount = missing.GetCurrency(_missingType);
        Window!.Header.SetTitle(Localization.Format(Localization.Key("not_enough_x"), Localization.Key(name)));
        _icon.Sprite = CurrencySpriteAssetCollection.GetAsset(amount).SpecialSprite;
        _missing.LocalizedString = Localization.Integer(amount.Value, NumberFormatting.MinusX);
        PackLine.Initialize(
            _game.ShopManager.FindBundle(amount), () => request.Pay(_game.PopupManager, _game.Balance, request.PurchasePrice));

        var options = _missingType == CurrencyType.Gold ? [] : GetPaymentOptions(request);
        BodyText.LocalizedString = Localization.Key(options.Count > 0 ? "cash_or_gold" : $"where_{name}_comes_from");
        for (var index = 0; index < PaymentButtons.Count; index++)
        {
            PaymentButtons[index].Object.IsActive = index < options.Count;
            if (index < options.Count)
                PaymentButtons[index].Initialize(options[index]);
        }
        PaymentButtons[0].Object.Parent!.IsActive = options.Count > 0;
    }

    private static long GetGoldCostForMissingCash(long heldCash, long cashPrice, long goldPrice) =>
        Currency.Multiply(goldPrice, 1 - (heldCash / (decimal)cashPrice));

    // The gold that replaces cash is added to the gold that is part of the price anyway, such as that for hiring a crane.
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

    private void OnPaymentClicked(Currencies currencies)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Request?.Pay(_game.PopupManager, _game.Balance, currencies);
    }

    private void OnGoToBankClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        var shop = new ShopPopupRequest(_missingType);
        _game.PopupManager.RequestInActiveSequence(shop);
        _game.PopupManager.CloseAllPopupsBelow(shop);
    }
}
