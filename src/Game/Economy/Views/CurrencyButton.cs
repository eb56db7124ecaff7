using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Costs something. It can be pressed while the player can pay, or can get what is missing; in that case it is pale and the price red.
/// Where keys are missing, a press says where they come from.
/// </summary>
public sealed class CurrencyButton : Component
{
    private Currency _currency;
    private Balance? _balance;
    private HUDHint? _hint;

    public required CurrencyView CurrencyView { get; init; }

    public required QVBButton Button { get; init; }

    public void Initialize(Currency currency, Balance balance)
    {
        Deinitialize();
        (_currency, _balance) = (currency, balance);
        balance.BalanceChangedEvent += OnBalanceChanged;
        Button.RefusedEvent += ExplainMissingKeys;
        CurrencyView.Initialize(currency);
        UpdateInteractability();
    }

    public void UpdateInteractability()
    {
        if (_balance == null)
            return;
        var canAfford = _balance.CanAfford(_currency);
        Button.IsInteractable = canAfford || Balance.CanPurchaseMissingCurrencies(_currency);
        CurrencyView.GetCurrencyComponent<ButtonCurrencyViewComponent>()?.ShowWhetherAffordable(canAfford);
    }

    public void Deinitialize()
    {
        if (_balance != null)
            _balance.BalanceChangedEvent -= OnBalanceChanged;
        Button.RefusedEvent -= ExplainMissingKeys;
        _balance = null;
    }

    protected override void OnDestroyed() => Deinitialize();

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying) => UpdateInteractability();

    private void ExplainMissingKeys()
    {
        var type = _currency.ToCurrencyType();
        if (type is not (CurrencyType.SilverKey or CurrencyType.GoldKey or CurrencyType.DiamondKey) || _balance!.CanAfford(_currency))
            return;
        var text = Localization.Format(
            CurrencySpriteAssetCollection.GetAsset(type).Source,
            Localization.Integer(_balance.GetValue(type)), Localization.Integer(_currency.Value));
        HUDHint.Explain(this, text, ref _hint);
    }
}
