using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Gives a button the colour of the currency of its price. While the player has too little, the button is pale and the price red.
/// </summary>
public sealed class ButtonCurrencyViewComponent(QVBButton button) : CurrencyViewComponent(button)
{
    private ButtonStyleSettings _style = ButtonStyleSettings.Off;

    public bool LargeButton { get; init; } = true;

    public override void Initialize(CurrencyType type, long value)
    {
        var settings = CurrencySpriteAssetCollection.GetAsset(type);
        _style = LargeButton ? settings.LargeButtonStyleSettings : settings.SmallButtonStyleSettings;
        button.SetInteractableStyle(_style);
    }

    public void ShowWhetherAffordable(bool canAfford) => button.SetInteractableStyle(canAfford ? _style : _style.Missing);
}
