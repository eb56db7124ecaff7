using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>
/// Checks that the table has every level from 0 on, and that each level needs more experience than the one before. New players are at level
/// 1.
/// </summary>
public sealed class BalanceLevelTableAttribute : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var (expectedLevel, experience) = (0, 0L);
        foreach (var level in group.Groups.OrderBy(level => level.GetOptionalProperty("level", 0)))
        {
            var (number, xpNeeded) = (level.GetOptionalProperty("level", 0), level.GetOptionalProperty("xpNeeded", 0L));
            if (number != expectedLevel)
                yield return ($"{level.BaseKey}.level", $"must be {expectedLevel}, because the table has no gaps");
            if (number <= 1 ? xpNeeded != 0 : xpNeeded <= experience)
                yield return ($"{level.BaseKey}.xpNeeded", number <= 1 ? "must be 0" : $"must be more than {experience}");
            (expectedLevel, experience) = (number + 1, xpNeeded);
        }
    }
}
