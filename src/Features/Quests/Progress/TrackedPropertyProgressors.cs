using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

public sealed class TrackedIntPropertyProgressor(
    StorageDictionary storage, TrackedPropertyReadOnly<int> property, long startProgress, long currentStateValue)
    : TrackedPropertyProgressor<int>(storage, property, startProgress, currentStateValue)
{
    protected override long ParseValue(int value) => value;
}

public sealed class TrackedLongPropertyProgressor(
    StorageDictionary storage, TrackedPropertyReadOnly<long> property, long startProgress, long currentStateValue)
    : TrackedPropertyProgressor<long>(storage, property, startProgress, currentStateValue)
{
    protected override long ParseValue(long value) => value;
}

/// <summary>Progress that follows the amount of one currency.</summary>
public sealed class TrackedCurrenciesPropertyProgressor(
    StorageDictionary storage, TrackedPropertyReadOnly<Currencies> property, CurrencyType currencyType, long startProgress,
    long currentStateValue)
    : TrackedPropertyProgressor<Currencies>(storage, property, startProgress, currentStateValue)
{
    protected override long ParseValue(Currencies value) => value.GetValue(currencyType);
}
