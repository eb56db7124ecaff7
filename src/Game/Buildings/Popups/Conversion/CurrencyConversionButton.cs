using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A button that starts a currency conversion in a building.</summary>
public sealed class CurrencyConversionButton : Component
{
    private readonly CurrencyConversionLine _line;
    private readonly QVBText _duration = Build.Small().Middle();
    private ICurrencyConversionBuilding? _building;

    public CurrencyConversionButton()
    {
        var (from, to) = (Build.Strong(), Build.Strong());
        _line = new CurrencyConversionLine(from, to);
        Button = Build.Pressable(Tone.Green, Build.Column(-3, _duration, _line.Centred()), 16, 100, [from, to], notes: [_duration]);
        Button.IsCostly = true;
        Button.Clicked += OnClicked;
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>The conversion that the button starts.</summary>
    public CurrencyConversionProperties? Properties { get; private set; }

    /// <summary>Shows a conversion, or hides the button if this building would produce less than 1.</summary>
    public void Initialize(Balance balance, ICurrencyConversionBuilding building, CurrencyConversionProperties properties)
    {
        (_building, Properties) = (building, properties);
        var result = building.ApplyMultiplierToCurrencyConversion(properties.ToCurrency);
        Object.IsActive = result.Value >= 1;
        if (!Object.IsActive)
            return;
        Button.SetInteractableStyle(properties.ButtonStyle);
        Button.IsInteractable = balance.CanAfford(properties.FromCurrency);
        _line.Initialize(properties.FromCurrency, result);
        _duration.LocalizedString = Localization.TimeSpan(TimeSpan.FromSeconds(properties.Duration), hideSecondPartWhenZero: true);
    }

    public void Deinitialize()
    {
        (_building, Properties) = (null, null);
        Object.IsActive = false;
    }

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (Properties != null)
            _building?.StartCurrencyConversion(Properties);
    }
}
