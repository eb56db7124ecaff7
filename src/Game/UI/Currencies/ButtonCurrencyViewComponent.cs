using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Paints a button in the colour of what is paid with it.</summary>
public sealed class ButtonCurrencyViewComponent : CurrencyViewComponent
{
    public required QVBButton Button { get; init; }

    public bool LargeButton { get; init; } = true;

    public override void Initialize(CurrencyType type, long value)
    {
        var settings = CurrencySpriteAssetCollection.GetAsset(type);
        Button.SetInteractableStyle(LargeButton ? settings.LargeButtonStyleSettings : settings.SmallButtonStyleSettings);
    }
}
