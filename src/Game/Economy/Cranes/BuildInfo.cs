using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A construction or upgrade that occupies cranes until its end.</summary>
/// <param name="FinishTime">On the game clock.</param>
internal sealed record BuildInfo(string UniqueIdentifier, double FinishTime, int CraneCount, bool IsUsingTemporaryCrane) : IStorable
{
    private const string UniqueIdentifierKey = "UniqueIdentifier";
    private const string FinishTimeKey = "FinishTime";
    private const string CraneCountKey = "craneCount";
    private const string IsUsingTemporaryCraneKey = "IsUsingTemporaryCrane";

    public BuildInfo(StorageDictionary storage)
        : this(
            storage.Get(UniqueIdentifierKey, ""),
            storage.Get(FinishTimeKey, 0.0),
            storage.Get(CraneCountKey, 0),
            storage.Get(IsUsingTemporaryCraneKey, false))
    {
    }

    public override string ToString() => $"({FinishTime}, {CraneCount})";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(UniqueIdentifierKey, UniqueIdentifier);
        storage.Set(FinishTimeKey, FinishTime);
        storage.Set(CraneCountKey, CraneCount);
        storage.Set(IsUsingTemporaryCraneKey, IsUsingTemporaryCrane);
        return storage;
    }
}
