using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// A button with a price. The player can click it with enough currency, or if the missing amount is for sale; then the button is pale and
/// the price red. If keys are missing, a click explains where to get them.
/// </summary>
public sealed class CurrencyButton : Component
{
    private Balance? _balance;
    private HUDHint? _hint;

    public CurrencyButton(QVBButton button, CurrencyView price)
    {
        (Button, CurrencyView) = (button, price);
        button.RefusedEvent += ExplainMissingKeys;
        button.Object.Add(this);
    }

    public QVBButton Button { get; }

    public CurrencyView CurrencyView { get; }

    public Currency Price { get; private set; }

    public void Initialize(Currency price, Balance balance)
    {
        Deinitialize();
        (Price, _balance) = (price, balance);
        Listen(OnBalanceChanged, on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        CurrencyView.Initialize(price);
        Button.IsCostly = price.Value > 0;
        UpdateInteractability();
    }

    public void Deinitialize()
    {
        StopListening();
        _balance = null;
    }

    /// <summary>Enables the button if the player can pay the price, now or after buying what is missing.</summary>
    public void UpdateInteractability()
    {
        if (_balance == null)
            return;
        var canAfford = _balance.CanAfford(Price);
        Button.IsInteractable = canAfford || Balance.CanPurchaseMissingCurrencies(Price);
        CurrencyView.GetCurrencyComponent<ButtonCurrencyViewComponent>()?.ShowWhetherAffordable(canAfford);
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying) => UpdateInteractability();

    private void ExplainMissingKeys()
    {
        if (_balance is { } balance && CurrencySpriteAssetCollection.GetSource(Price, balance) is { } text)
            HUDHint.Explain(this, text, ref _hint);
    }
}
