using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The part of the game data that buildings on the main islands and on event islands have in common.</summary>
public abstract class BaseBuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IBuildingProperties
{
    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    public abstract BuildingType BuildingType { get; }

    public BuildingRarity BuildingRarity { get; } = node.GetProperty<BuildingRarity>("rarity");

    public int ConstructionCranes { get; } = node.GetOptionalProperty("constructionCranes", 1);

    public abstract Currency BaseConstructionCost { get; }

    public long ConstructionInstantGoldCost { get; } = node.GetOptionalProperty("constructionInstantGold", 0L);

    public abstract int ConstructionDurationSeconds { get; }

    public abstract Currency ConstructionReward { get; }

    public int DemolishDurationSeconds { get; } = node.GetProperty<int>("demolishDurationSeconds");

    /// <summary>Always false for buildings on water.</summary>
    public bool CheckForRoad { get => field && SurfaceType.AnyTypeOfLand.Contains(SurfaceType); } =
        node.GetOptionalProperty("checkForRoad", true);

    public bool Movable { get; } = node.GetOptionalProperty("movable", true);

    public bool Destructible { get; } = node.GetOptionalProperty("destructible", true);

    public int MaximumLevel => TimedUpgradeCosts.Count;

    public abstract IReadOnlyList<Currency> TimedUpgradeCosts { get; }

    public abstract IReadOnlyList<Currency> TimedUpgradeRewards { get; }

    public abstract IReadOnlyList<int> TimedUpgradeDurationsSeconds { get; }

    public int TimedUpgradeCranes { get; } = node.GetOptionalProperty("upgradeCranes", 1);

    public abstract IReadOnlyList<Currency> InstantUpgradeCosts { get; }

    public abstract IReadOnlyList<Currency> InstantUpgradeRewards { get; }

    public abstract int GoldCostAtMax { get; }

    public abstract bool AwardsConstructionXp(BuildingObtainSource source);
}
