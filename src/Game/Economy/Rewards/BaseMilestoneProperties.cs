using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The game data of a <see cref="BaseRewardTrackMilestone"/>.</summary>
public abstract class BaseMilestoneProperties
{
    private const string MilestoneKey = "milestone", CurrencyRewardKey = "currencyReward", BuildingRewardKey = "buildingReward";

    protected BaseMilestoneProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
    {
        BaseKey = group.BaseKey;
        Milestone = group.GetProperty<long>(MilestoneKey);
        CurrencyReward = group.GetOptionalProperty(CurrencyRewardKey, new Currencies());
        if (group.HasProperty(BuildingRewardKey))
        {
            var building = group.GetProperty<string>(BuildingRewardKey);
            BuildingReward = buildings.GetBuildingProperties(building);
            if (BuildingReward == null)
                Log.Warning($"Could not find building \"{building}\" for {BaseKey}");
        }
        Reward = new Reward(CurrencyReward, BuildingReward == null ? [] : [BuildingReward], roads: []);
    }

    public string BaseKey { get; }

    /// <summary>The amount of the currency that the reward needs.</summary>
    [BalanceProperty(MilestoneKey)]
    public long Milestone { get; }

    [BalanceProperty(CurrencyRewardKey, RequiredKey = false)]
    public Currencies CurrencyReward { get; }

    [BalanceBuildingReferenceProperty(BuildingRewardKey, RequiredKey = false)]
    public BuildingProperties? BuildingReward { get; }

    /// <summary>The currencies and the building.</summary>
    public Reward Reward { get; }
}
