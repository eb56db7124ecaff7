using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building on the main islands. Each kind of building has a class of its own.</summary>
public abstract class BuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IBuildingProperties
{
    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    public BuildingRarity BuildingRarity { get; } = node.GetProperty<BuildingRarity>("rarity");

    public BuildingAvailability Availability { get; } = node.GetOptionalProperty("availability", BuildingAvailability.Nowhere);

    public abstract BuildingType BuildingType { get; }

    /// <summary>How many cranes its construction occupies.</summary>
    public int ConstructionCranes { get; } = node.GetOptionalProperty("constructionCranes", 1);

    /// <summary>What another copy costs in gold when no more can be had for cash.</summary>
    public int GoldCostAtMax { get; } = node.GetOptionalProperty("goldCostAtMax", 0);

    /// <summary>The levels of the player at which one more of it can be bought.</summary>
    public virtual IReadOnlyList<int> UnlockLevels { get; } = node.GetOptionalPropertyList<int>("unlocks");

    public bool IsUnlocked(int level) => UnlockLevels.Count == 0 || level >= UnlockLevels[0];
}
