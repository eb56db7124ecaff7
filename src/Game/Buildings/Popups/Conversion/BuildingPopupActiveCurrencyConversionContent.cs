using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the running currency conversion of a building, with buttons that speed it up.</summary>
public sealed class BuildingPopupActiveCurrencyConversionContent : Component
{
    private readonly Balance _balance;
    private readonly CurrencyConversionLine _line = new(Build.Title(), Build.Title(), iconSize: 96);
    private readonly CurrencyUpspeedableProcessView _process;

    public BuildingPopupActiveCurrencyConversionContent(Balance balance, PopupManager popupManager)
    {
        (_balance, _process) = (balance, new CurrencyUpspeedableProcessView(popupManager));
        Build.Section("convert_running", Build.Column(
            Build.Near,
            Build.Well(_line.Centred()),
            _process,
            Build.Row(Build.Near, _process.SpeedupButton.Grow(), _process.WatchVideoButton.High(100).Grow()))).Object.Add(this);
    }

    public void Show(CurrencyConversionProcess process, Action onEnded)
    {
        Object.IsActive = true;
        _line.Initialize(process.FromCurrencies.First(), process.ToCurrencies.First());
        _process.Initialize(process, _balance, onCostChanged: null, onEnded);
    }

    public void Hide()
    {
        Object.IsActive = false;
        _process.Deinitialize();
    }
}
