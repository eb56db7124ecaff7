using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>The game data that a server sends with the weekly challenges.</summary>
[BalancePropertyClass("challengesEvent", IsBaseKey = true)]
public sealed class WeeklyChallengesEventProperties : IGameplayEventProperties
{
    public WeeklyChallengesEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList buildings)
    {
        var group = root.GetPropertyDictionary("challengesEvent");
        Target = group.GetProperty<long>("target");
        CooldownDurationsHours = group.GetPropertyList<double>("cooldownDurationsHours");
        BuildingReward = group.GetBuildingProperties(buildings, "buildingReward");
        ChallengeProperties = root.GetPropertyDictionariesWithType("weeklyChallenge", node => new WeeklyChallengeQuestProperties(node));
        if (Target < 1 || CooldownDurationsHours.Count == 0)
            throw new FormatException("A week of challenges needs a target and at least one cooldown.");
    }

    /// <summary>The number of laps for which the player wins the building.</summary>
    [BalanceProperty("target")]
    public long Target { get; }

    /// <summary>
    /// Hours for which a slot stays empty after its challenge was discarded. The fewer challenges are active, the later the value in this
    /// list.
    /// </summary>
    [BalanceProperty("cooldownDurationsHours")]
    public IReadOnlyList<double> CooldownDurationsHours { get; }

    [BalanceBuildingReferenceProperty("buildingReward")]
    public BuildingProperties BuildingReward { get; }

    public IReadOnlyList<WeeklyChallengeQuestProperties> ChallengeProperties { get; }
}

[BalancePropertyClass("weeklyChallenge")]
[BalanceEquallySizedProperties("randomTargets", "eventRewardAmount")]
public sealed class WeeklyChallengeQuestProperties(IPropertyDictionary group) : SingleQuestProperties(group)
{
    [BalanceProperty("skipPrice")]
    public Currency SkipPrice { get; } = group.GetProperty<Currency>("skipPrice");

    /// <summary>The number of laps that each target pays.</summary>
    [BalanceProperty("eventRewardAmount")]
    public IReadOnlyList<long> EventReward { get; } = group.GetPropertyList<long>("eventRewardAmount");
}
