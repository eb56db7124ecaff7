namespace Harborside.Game.Economy;

/// <summary>
/// The gold prices of finishing a process. The first bucket that is long enough for the time left determines the price, otherwise the last
/// one.
/// </summary>
public sealed class GoldCostBuckets(MultiplierProperties multipliers, IReadOnlyList<(double Minutes, long Gold)> buckets)
{
    // Open popups ask for the price in every frame. Unlike an interface, an array is enumerated without allocations.
    private readonly (double Minutes, long Gold)[] _buckets = [.. buckets];

    /// <summary>Returns the price, which is at least 1.</summary>
    public long GetGoldCostForSeconds(double seconds)
    {
        var price = 0L;
        foreach (var (minutes, gold) in _buckets)
        {
            price = gold;
            if (minutes >= seconds / 60)
                break;
        }
        return Math.Max(1, multipliers.MultiplyProperty(price, MultiplierType.UpspeedGoldCost));
    }
}
