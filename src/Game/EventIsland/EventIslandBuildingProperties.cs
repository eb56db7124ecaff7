using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>The game data of a building on the event's island. It is never bought, and brings no experience.</summary>
public abstract class EventIslandBuildingProperties(IPropertyDictionary group) : GridTileProperties(group), IBuildingProperties
{
    public ILocalizedString LocalizedName { get; } = group.GetProperty<ILocalizedString>("stringReference");

    public abstract BuildingType BuildingType { get; }

    public BuildingRarity BuildingRarity { get; } = group.GetProperty<BuildingRarity>("rarity");

    public int ConstructionCranes { get; } = group.GetOptionalProperty("constructionCranes", 1);

    public Currency BaseConstructionCost => Currency.Invalid;

    public long ConstructionInstantGoldCost { get; } = group.GetOptionalProperty("constructionInstantGold", 0L);

    public int ConstructionDurationSeconds { get; } = group.GetProperty<int>("constructionDurationSeconds");

    public Currency ConstructionReward => Currency.Invalid;

    public int MaximumLevel { get; } = group.GetOptionalPropertyList<long>("upgradeCosts").Count;

    public bool AwardsConstructionXp(BuildingObtainSource source) => false;
}
