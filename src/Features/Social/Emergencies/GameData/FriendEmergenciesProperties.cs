using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Game data: how often emergencies are offered, for how long, and which kinds there are.</summary>
[BalancePropertyClass("friendEmergencies", IsBaseKey = true)]
public sealed class FriendEmergenciesProperties(IPropertyDictionary group) : IPropertyGroup<FriendEmergenciesProperties>
{
    [BalanceProperty("cooldownBetweenFriendEmergenciesSeconds")]
    public Range<int> CooldownBetweenFriendEmergenciesSeconds { get; } =
        group.GetProperty<Range<int>>("cooldownBetweenFriendEmergenciesSeconds");

    [BalanceProperty("maxEarnableFriendPointsPerDay")]
    public long MaxEarnableFriendPointsPerDay { get; } = group.GetProperty<long>("maxEarnableFriendPointsPerDay");

    /// <summary>No emergency is offered in the first seconds after the game has started.</summary>
    [BalanceProperty("minSessionTimeSeconds", RequiredKey = false)]
    public int MinSessionTimeSeconds { get; } = group.GetOptionalProperty("minSessionTimeSeconds", 0);

    /// <summary>How long an emergency is offered.</summary>
    [BalanceProperty("timeToEngageSeconds")]
    public int TimeToEngageSeconds { get; } = group.GetProperty<int>("timeToEngageSeconds");

    [BalanceProperty("retryCooldownSeconds")]
    public int RetryCooldownSeconds { get; } = group.GetProperty<int>("retryCooldownSeconds");

    /// <summary>All enabled kinds.</summary>
    public IReadOnlyList<BaseFriendEmergencyProperties> FriendEmergencies { get; } =
        [.. Read(group).Where(emergency => emergency.IsEnabled)];

    public static FriendEmergenciesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("friendEmergencies"));

    private static IEnumerable<BaseFriendEmergencyProperties> Read(IPropertyDictionary group) =>
    [
        .. group.GetAllNestedPropertyDictionariesWithType("catchingCrooks", kind => new CatchingCrooksProperties(kind)),
        .. group.GetAllNestedPropertyDictionariesWithType("trafficTurmoil", kind => new TrafficTurmoilProperties(kind)),
        .. group.GetAllNestedPropertyDictionariesWithType("burningBuildings", kind => new BurningBuildingsProperties(kind)),
    ];
}
