using Harborside.Game.Economy;

namespace Harborside.Game.Core;

/// <summary>A tracked amount of several currencies. Invalid currencies are removed.</summary>
public sealed class TrackedCurrenciesProperty(Currencies value) : TrackedProperty<Currencies>(value)
{
    public void Increment(Currencies delta) => UpdateValue(Value + delta);

    public void Increment(Currency delta) => UpdateValue(Value + delta);

    public override void UpdateValue(Currencies value) => base.UpdateValue(value.Filter(Currency.InvalidCurrency));
}
