using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>
/// Checks that a grid object is as long as it is wide: the draw order depends on a single size, and mirroring must keep the area.
/// </summary>
public sealed class BalanceSquareFootprintAttribute : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var (u, v) = (group.GetOptionalProperty("blocksX", 0), group.GetOptionalProperty("blocksY", 0));
        if (u != v)
            yield return ("blocksY", $"must be {u} like blocksX, but is {v}");
    }
}
