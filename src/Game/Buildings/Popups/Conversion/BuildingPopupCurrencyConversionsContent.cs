using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the currency conversions that a building can do instead of earning profit.</summary>
public sealed class BuildingPopupCurrencyConversionsContent : Component
{
    private const int Columns = 3;

    private readonly List<CurrencyConversionButton> _buttons = [];
    private readonly EqualCellGrid _offers = Build.Grid(Columns, Build.Near);
    private readonly Balance _balance;

    public BuildingPopupCurrencyConversionsContent(Balance balance)
    {
        _balance = balance;
        CurrencyConversionsTutorialMask = Build.Column(Build.Near, Build.Strong("convert_instead").Quiet().ToStart(), _offers);
        CurrencyConversionsTutorialMask.Object.Add(this);
    }

    /// <summary>The title and the buttons, to which tutorials point.</summary>
    public Component CurrencyConversionsTutorialMask { get; }

    public IReadOnlyList<CurrencyConversionButton> Buttons => _buttons;

    public CurrencyConversionButton? GetConversionButton(CurrencyConversionProperties? conversion) =>
        _buttons.Find(button => button.Object.IsActive && button.Properties == conversion);

    /// <summary>Shows a button for each possible conversion. Hidden if the building can't do any.</summary>
    public void Show(ICurrencyConversionBuilding building, IReadOnlyList<CurrencyConversionProperties> conversions)
    {
        Hide();
        foreach (var (index, conversion) in conversions.Index())
        {
            if (index == _buttons.Count)
                _buttons.Add(CreateButton());
            _buttons[index].Initialize(_balance, building, conversion);
        }
        Object.IsActive = _buttons.Exists(button => button.Object.IsActive);
    }

    public void Hide()
    {
        Object.IsActive = false;
        foreach (var button in _buttons)
            button.Deinitialize();
    }

    private CurrencyConversionButton CreateButton()
    {
        var button = new CurrencyConversionButton().Align(CrossAlignment.Fill);
        button.Object.SetParent(_offers.Object);
        return button;
    }
}
