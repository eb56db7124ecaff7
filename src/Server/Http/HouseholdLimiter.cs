namespace Harborside.Server;

/// <summary>
/// Handles one request of each household at a time. It is for requests that change hundreds of rows: many at once would keep all others from writing for
/// seconds. Households don't wait for each other.
/// </summary>
internal sealed class HouseholdLimiter() : ConcurrencyLimiter(atOnce: int.MaxValue, ofEach: 1)
{
    protected override IEnumerable<Group> GetGroups(Caller caller) => caller.Groups.TakeLast(1).Select(network => network with { Share = 1 });
}
