using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Checks that every list has a price, and that longer times cost more.</summary>
public sealed class BalanceGoldCostBucketsAttribute(params string[] keys) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        foreach (var key in keys)
        {
            var buckets = group.GetOptionalPropertyList<(double Minutes, long Gold)>(key);
            if (buckets.Count == 0)
                yield return (key, "is empty");
            if (buckets.Any(bucket => bucket.Gold < 1))
                yield return (key, "needs prices of at least 1 gold");
            foreach (var (shorter, longer) in buckets.Zip(buckets.Skip(1)))
            {
                if (longer.Minutes <= shorter.Minutes || longer.Gold < shorter.Gold)
                    yield return (key, $"is not ascending: {longer} follows {shorter}");
            }
        }
    }
}
