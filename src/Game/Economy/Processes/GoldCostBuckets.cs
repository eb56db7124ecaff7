namespace Harborside.Game.Economy;

/// <summary>What it costs to skip a wait: the price of the first bucket that is long enough, or of the last one.</summary>
public sealed class GoldCostBuckets(MultiplierProperties multipliers, IReadOnlyList<(double Minutes, long Gold)> buckets)
{
    // Open popups ask in every frame, and an array is walked without leaving anything.
    private readonly (double Minutes, long Gold)[] _buckets = [.. buckets];

    /// <summary>At least 1.</summary>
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
