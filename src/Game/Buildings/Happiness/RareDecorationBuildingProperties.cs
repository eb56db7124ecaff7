using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a decoration that the player must dig up before the shop sells it. They are dug up in a fixed order.</summary>
[BalancePropertyClass("rareDecoration")]
public sealed class RareDecorationBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(node, xpSources, GetMultipliers(multipliers))
{
    public override BuildingType BuildingType => BuildingType.RareDecoration;

    /// <summary>The price of digging up the decoration.</summary>
    [BalanceProperty("unlockCurrency")]
    public Currency UnlockCurrency { get; } = node.GetProperty<Currency>("unlockCurrency");

    /// <summary>The position of the decoration in the order in which they are dug up, ascending.</summary>
    [BalanceProperty("unlockIndex")]
    public int UnlockIndex { get; } = node.GetProperty<int>("unlockIndex");

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.RareDecoration_TimedConstructionCostCash);

    public static IReadOnlyList<RareDecorationBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("rareDecoration", node => new RareDecorationBuildingProperties(node, xpSources, multipliers));
}
