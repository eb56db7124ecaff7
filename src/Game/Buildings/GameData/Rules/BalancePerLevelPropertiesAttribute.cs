using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Checks that the given lists have one element for the new building and one for each of its upgrades.</summary>
public sealed class BalancePerLevelPropertiesAttribute(params string[] keys) : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var levels = group.GetOptionalPropertyList<string>("upgradeCash").Count + 1;
        return keys.Select(key => (Key: key, group.GetOptionalPropertyList<string>(key).Count)).Where(list => list.Count != levels)
            .Select(list => (list.Key, $"has {list.Count} elements, but a building with {levels - 1} upgrades needs {levels}"));
    }
}
