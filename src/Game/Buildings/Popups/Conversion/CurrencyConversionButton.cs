using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Lets a building turn one currency into another.</summary>
public sealed class CurrencyConversionButton : Component
{
    private ICurrencyConversionBuilding? _building;

    public required QVBButton Button { get; init; }

    public required CurrencyConversionLine Line { get; init; }

    public required QVBText Duration { get; init; }

    /// <summary>What is on offer here.</summary>
    public CurrencyConversionProperties? Properties { get; private set; }

    public static CurrencyConversionButton Create()
    {
        var (from, to, duration) = (Build.Strong(), Build.Strong(), Build.Small().Middle());
        var line = CurrencyConversionLine.Create(from, to);
        var body = Build.Pressable(Tone.Green, Build.Column(-3, duration, line.Centred()), 16, 100, [from, to], notes: [duration]);
        var button = body.Object.Add(new CurrencyConversionButton { Button = body, Line = line, Duration = duration });
        body.Clicked += button.OnClicked;
        return button;
    }

    /// <summary>Not seen when the building would make nothing of it.</summary>
    public void Initialize(Balance balance, ICurrencyConversionBuilding building, CurrencyConversionProperties properties)
    {
        (_building, Properties) = (building, properties);
        var result = building.ApplyMultiplierToCurrencyConversion(properties.ToCurrency);
        Object.IsActive = result.Value >= 1;
        if (!Object.IsActive)
            return;
        Button.SetInteractableStyle(properties.ButtonStyle);
        Button.IsInteractable = balance.CanAfford(properties.FromCurrency);
        Line.Initialize(properties.FromCurrency, result);
        Duration.LocalizedString = Localization.TimeSpan(TimeSpan.FromSeconds(properties.Duration), hideSecondPartWhenZero: true);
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
