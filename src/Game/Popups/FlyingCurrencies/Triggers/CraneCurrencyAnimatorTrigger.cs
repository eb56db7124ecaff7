using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

public sealed class CraneCurrencyAnimatorTrigger : CurrencyAnimatorTrigger
{
    private readonly CraneManager _cranes;

    public CraneCurrencyAnimatorTrigger(CraneManager cranes)
    {
        _cranes = cranes;
        cranes.CraneCountChangedEvent += OnCraneCountChanged;
        cranes.TempCraneCountChangedEvent += OnTempCraneCountChanged;
    }

    public override void Release()
    {
        _cranes.CraneCountChangedEvent -= OnCraneCountChanged;
        _cranes.TempCraneCountChangedEvent -= OnTempCraneCountChanged;
    }

    private void OnCraneCountChanged(int added) => OnTempCraneCountChanged(added, CurrencyType.Crane.ToCurrencyString());

    private void OnTempCraneCountChanged(int added, string name) => ShowCurrencies(new Currency(name, added), added);
}
