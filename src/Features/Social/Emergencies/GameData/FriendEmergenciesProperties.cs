using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Game data: how often emergencies are offered, for how long, and which kinds there are.</summary>
[BalancePropertyClass("friendEmergencies", IsBaseKey = true)]
public sealed class FriendEmergenciesProperties(IPropertyDictionary group) : IPropertyGroup<FriendEmergenciesProperties>
{
    private static readonly Func<IPropertyDictionary, IReadOnlyList<BaseFriendEmergencyProperties>>[] Readers =
    [
        .. TypeDiscovery.FindTypes(typeof(IFriendEmergencyProperties)).Select(type =>
        {
            var propertyType = (string)type.GetProperty(nameof(IFriendEmergencyProperties.PropertyType))!.GetValue(null)!;
            var create = TypeDiscovery.GetMethod<Func<IPropertyDictionary, BaseFriendEmergencyProperties>>(type, nameof(IFriendEmergencyProperties.Create));
            return (Func<IPropertyDictionary, IReadOnlyList<BaseFriendEmergencyProperties>>)(all =>
                all.GetAllNestedPropertyDictionariesWithType(propertyType, create));
        }),
    ];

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
        [.. Readers.SelectMany(read => read(group)).Where(emergency => emergency.IsEnabled).OrderBy(emergency => emergency.EventType)];

    public static FriendEmergenciesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("friendEmergencies"));
}
