using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A wait that gold always ends; a video can only halve it.</summary>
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
