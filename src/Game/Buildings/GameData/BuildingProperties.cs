using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building on the main islands. Each kind of building has a class of its own.</summary>
public abstract class BuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IBuildingProperties
{
    public BuildingAvailability Availability { get; } = node.GetOptionalProperty("availability", BuildingAvailability.Nowhere);

    public abstract BuildingType BuildingType { get; }

    /// <summary>The levels of the player at which one more of it can be bought.</summary>
    public virtual IReadOnlyList<int> UnlockLevels { get; } = node.GetOptionalPropertyList<int>("unlocks");
}
