using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building, on the main islands or on an event's.</summary>
public interface IBuildingProperties : IGridTileProperties
{
    ILocalizedString LocalizedName { get; }

    BuildingType BuildingType { get; }

    BuildingRarity BuildingRarity { get; }

    /// <summary>How many cranes its construction occupies.</summary>
    int ConstructionCranes { get; }

    /// <summary>The price of the first copy, or the invalid currency when it isn't for sale.</summary>
    Currency BaseConstructionCost { get; }

    /// <summary>The least that it costs to have it at once.</summary>
    long ConstructionInstantGoldCost { get; }

    int ConstructionDurationSeconds { get; }

    /// <summary>The experience for opening it.</summary>
    Currency ConstructionReward { get; }

    /// <summary>How often it can be upgraded.</summary>
    int MaximumLevel { get; }

    bool AwardsConstructionXp(BuildingObtainSource source);
}
