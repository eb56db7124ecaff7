using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The table of levels.</summary>
[BalancePropertyClass("xpLevels", IsBaseKey = true)]
public sealed class XPLevelsProperties(IPropertyDictionary group, MultiplierProperties multipliers, BuildingPropertiesList buildings)
    : IPropertyGroup<XPLevelsProperties>
{
    // The index of an entry is its level.
    private readonly IReadOnlyList<XPLevelProperties> _levels =
    [
        .. group.GetAllNestedPropertyDictionariesWithType("xpLevel", level => new XPLevelProperties(level, multipliers, buildings))
            .OrderBy(level => level.Level),
    ];

    public int MaxLevel => _levels[^1].Level;

    /// <summary>The highest experience that a player can have.</summary>
    public long MaxXP => _levels[^1].XpNeeded;

    /// <summary>Whether a video can increase the cash that a level brings.</summary>
    [BalanceProperty("levelUpBonusCashRewardAdEnabled")]
    public bool LevelUpBonusCashRewardAdEnabled { get; } = group.GetProperty<bool>("levelUpBonusCashRewardAdEnabled");

    [BalanceProperty("levelUpBonusCashRewardAdMultiplier")]
    public decimal LevelUpBonusCashRewardAdMultiplier { get; } = group.GetProperty<decimal>("levelUpBonusCashRewardAdMultiplier");

    public static XPLevelsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("xpLevels"), properties.MultiplierProperties, properties.BuildingPropertiesList);

    public XPLevelProperties? GetLevelProperties(int level) => level >= 0 && level < _levels.Count ? _levels[level] : null;
}
