using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The table of levels.</summary>
[BalancePropertyClass("xpLevels", IsBaseKey = true)]
[BalanceLevelTable]
public sealed class XPLevelsProperties(IPropertyDictionary group, MultiplierProperties multipliers, BuildingPropertiesList buildings)
    : IPropertyGroup<XPLevelsProperties>
{
    // An entry's place is its level.
    private readonly IReadOnlyList<XPLevelProperties> _levels =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("xpLevel", level => new XPLevelProperties(level, multipliers, buildings))
            .OrderBy(level => level.Level),
    ];

    public int MaxLevel => _levels[^1].Level;

    /// <summary>More experience than this can't be had.</summary>
    public long MaxXP => _levels[^1].XpNeeded;

    /// <summary>Whether a video can raise the cash that a level brings.</summary>
    public bool LevelUpBonusCashRewardAdEnabled { get; } = group.GetProperty<bool>("levelUpBonusCashRewardAdEnabled");

    public decimal LevelUpBonusCashRewardAdMultiplier { get; } = group.GetProperty<decimal>("levelUpBonusCashRewardAdMultiplier");

    public static XPLevelsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("xpLevels"), properties.Get<MultiplierProperties>(), properties.BuildingPropertiesList);

    /// <summary>What a prize is worth of which so much experience finds no room any more: a key for each hundredth of the last level.</summary>
    public Currency GetKeysFor(long experience) =>
        new(CurrencyType.SilverKey, (long)decimal.Ceiling(experience * 100m / Math.Max(1, MaxXP - _levels[^2].XpNeeded)));

    public XPLevelProperties? GetLevelProperties(int level) => level >= 0 && level < _levels.Count ? _levels[level] : null;
}
