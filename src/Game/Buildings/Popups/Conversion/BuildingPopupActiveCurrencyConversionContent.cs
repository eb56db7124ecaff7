using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The conversion that keeps a building busy, and what ends it sooner.</summary>
public sealed class BuildingPopupActiveCurrencyConversionContent : Component
{
    private Balance _balance = null!;

    public required CurrencyConversionLine Line { get; init; }

    public required CurrencyUpspeedableProcessView ProcessView { get; init; }

    public static BuildingPopupActiveCurrencyConversionContent Create()
    {
        var (line, process) = (CurrencyConversionLine.Create(Build.Heading(), Build.Heading()), new CurrencyUpspeedableProcessView());
        return Build.Column(
            Build.Near,
            Build.Row(Build.Far, line, process.Grow()),
            Build.Row(Build.Near, process.SpeedupButton.Grow(), process.WatchVideoButton.High(100).Grow()))
            .Object.Add(new BuildingPopupActiveCurrencyConversionContent { Line = line, ProcessView = process });
    }

    public void Initialize(Balance balance) => _balance = balance;

    public void Show(CurrencyConversionProcess process, Action onEnded)
    {
        Object.IsActive = true;
        Line.Initialize(process.FromCurrencies.First(), process.ToCurrencies.First());
        ProcessView.Initialize(process, _balance, onCostChanged: null, onEnded);
    }

    public void Hide()
    {
        Object.IsActive = false;
        ProcessView.Deinitialize();
    }
}
