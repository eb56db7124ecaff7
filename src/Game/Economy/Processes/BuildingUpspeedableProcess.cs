using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The construction or upgrade of a building, which occupies cranes.</summary>
public interface IBuildingUpspeedableProcess : IUpspeedableProcess
{
    /// <summary>Also true if the crane was hired only for this construction or upgrade.</summary>
    bool IsUsingTemporaryCrane { get; }
}

/// <inheritdoc cref="IBuildingUpspeedableProcess"/>
public sealed class BuildingUpspeedableProcess : CurrencyUpspeedableProcess, IBuildingUpspeedableProcess
{
    private const string IsUsingTemporaryCraneKey = "IsUsingTemporaryCrane";

    public BuildingUpspeedableProcess(Timing timing, double duration, SpeedupTerms terms, bool isUsingTemporaryCrane)
        : base(timing, duration, terms) =>
        IsUsingTemporaryCrane = isUsingTemporaryCrane;

    public BuildingUpspeedableProcess(StorageDictionary storage, Timing timing, SpeedupTerms terms)
        : base(storage, timing, terms) =>
        IsUsingTemporaryCrane = storage.Get(IsUsingTemporaryCraneKey, false);

    public bool IsUsingTemporaryCrane { get; }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(IsUsingTemporaryCraneKey, IsUsingTemporaryCrane);
    }
}
