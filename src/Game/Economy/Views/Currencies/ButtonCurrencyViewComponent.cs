using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Paints a button in the colour of what is paid with it: pale, with a red price, while the player lacks it.</summary>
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
