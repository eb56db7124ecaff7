using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A process that the player can always finish with gold. A video can only halve the time that is left.</summary>
public class CurrencyUpspeedableProcess : UpspeedableProcess
{
    public CurrencyUpspeedableProcess(Timing timing, double duration, SpeedupTerms terms)
        : base(timing, duration, terms)
    {
    }

    public CurrencyUpspeedableProcess(StorageDictionary storage, Timing timing, SpeedupTerms terms)
        : base(storage, timing, terms)
    {
    }

    public override bool CanSpeedUpWithCurrency => true;

    public override bool CanSpeedupWithVideo => false;

    public override bool CanHalfTimeWithVideo => HalfTimeEnabled;
}
