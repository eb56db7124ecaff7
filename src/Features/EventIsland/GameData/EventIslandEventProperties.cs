using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>
/// The game data that a server sends with an event island. The constructor throws if something is missing, and then the event doesn't run.
/// </summary>
[BalancePropertyClass("eventIslandEvent", IsBaseKey = true)]
public sealed class EventIslandEventProperties : IGameplayEventProperties
{
    private const string MapPath = "event-islands/sandbank.txt";

    public EventIslandEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList mainIslands)
    {
        var group = root.GetPropertyDictionary("eventIslandEvent");
        BuildingPropertiesList = new EventIslandBuildingPropertiesList(root, mainIslands);
        EventIslandType = group.GetProperty<EventIslandEvent.EventIslandType>("eventIslandType");
        IslandSetup = ReadIslandSetup(EventIslandType);
        BaseHappiness = group.GetProperty<int>("baseHappiness");
        StartCurrencies = group.GetProperty<Currencies>("startCurrencies");
        StartBuildings = group.GetBuildingPropertiesAmountList<EventIslandBuildingProperties>(BuildingPropertiesList, "startBuildings");
        HelpPanelRewardBuilding = group.GetBuildingProperties(mainIslands, "helpPanelRewardBuilding");
        AllowedExpansionSaleDiscountType = group.GetProperty<ExpansionSaleEvent.DiscountType>("allowedExpansionSaleDiscountType");
        NotificationHoursBeforeEvent = group.GetProperty<int>("notificationHoursBeforeEvent");
        Notification1HoursBeforeEventEnd = group.GetProperty<int>("notification1HoursBeforeEventEnd");
        Notification2HoursBeforeEventEnd = group.GetProperty<int>("notification2HoursBeforeEventEnd");
        AllRewardProperties = root.GetPropertyDictionariesWithType(
            "eventIslandEventReward", node => new EventIslandEventRewardProperties(node, mainIslands));
        ExpansionCostProperties = new ExpansionCostProperties(root.GetPropertyDictionary("expansionCost"), MultiplierProperties.CreateEmpty());
        CutTimeInHalfProperties = new EventIslandCutTimeInHalfProperties(root.GetPropertyDictionary("cutTimeInHalf"));
        CraneManagerProperties = new EventIslandCraneManagerProperties(root.GetPropertyDictionary("craneManager"));
        if (root.HasNestedPropertyDictionary("eventIslandVideoAds"))
            VideoAdsProperties = new VideoAdsProperties(root.GetPropertyDictionary("eventIslandVideoAds"));
    }

    public EventIslandBuildingPropertiesList BuildingPropertiesList { get; }

    [BalanceProperty("eventIslandType")]
    public EventIslandEvent.EventIslandType EventIslandType { get; }

    public IslandSetup IslandSetup { get; }

    /// <summary>Happiness of the island without any buildings.</summary>
    [BalanceProperty("baseHappiness")]
    public int BaseHappiness { get; }

    [BalanceProperty("startCurrencies")]
    public Currencies StartCurrencies { get; }

    [BalanceBuildingReferenceProperty("startBuildings")]
    public IReadOnlyList<EventIslandBuildingProperties> StartBuildings { get; }

    /// <summary>The building that the help popup shows as the main reward.</summary>
    [BalanceBuildingReferenceProperty("helpPanelRewardBuilding")]
    public BuildingProperties HelpPanelRewardBuilding { get; }

    /// <summary>The prices of expansions that a sale may reduce on this island.</summary>
    [BalanceProperty("allowedExpansionSaleDiscountType")]
    public ExpansionSaleEvent.DiscountType AllowedExpansionSaleDiscountType { get; }

    [BalanceProperty("notificationHoursBeforeEvent")]
    public int NotificationHoursBeforeEvent { get; }

    [BalanceProperty("notification1HoursBeforeEventEnd")]
    public int Notification1HoursBeforeEventEnd { get; }

    [BalanceProperty("notification2HoursBeforeEventEnd")]
    public int Notification2HoursBeforeEventEnd { get; }

    /// <summary>What players get for their rank, if the event has a leaderboard.</summary>
    public IReadOnlyList<EventIslandEventRewardProperties> AllRewardProperties { get; }

    public ExpansionCostProperties ExpansionCostProperties { get; }

    public EventIslandCutTimeInHalfProperties CutTimeInHalfProperties { get; }

    public EventIslandCraneManagerProperties CraneManagerProperties { get; }

    /// <summary>
    /// Limits for videos that shorten waiting times on the island. Events from before these limits have none, and then those of the main
    /// islands apply.
    /// </summary>
    public VideoAdsProperties? VideoAdsProperties { get; }

    // Throws if there is no map for the type, because an event without an island would never end.
    private static IslandSetup ReadIslandSetup(EventIslandEvent.EventIslandType type) =>
        Resources.Content.ReadText(MapPath) is { } map && type is EventIslandEvent.EventIslandType.ClassicProfitCollected
            ? IslandSetupReader.Read(MapPath, map)
            : throw new FormatException($"Cannot find {nameof(IslandSetup)} for {nameof(EventIslandEvent)} of type {type}");
}

[BalancePropertyClass("eventIslandEventReward")]
public sealed class EventIslandEventRewardProperties(IPropertyDictionary node, BuildingPropertiesList buildings)
{
    [BalanceProperty("rank")]
    public Range<long> Rank { get; } = node.GetProperty<Range<long>>("rank");

    [BalanceProperty("rewards", ParseType = typeof(string))]
    public Reward Reward { get; } = RewardParser.ParseFromBalance(node.GetProperty<string>("rewards"), buildings);
}

/// <summary>Whether videos can halve the waiting times on the island.</summary>
[BalancePropertyClass("cutTimeInHalf", IsBaseKey = true)]
public sealed class EventIslandCutTimeInHalfProperties(IPropertyDictionary group) : ICutTimeInHalfProperties
{
    [BalanceProperty("constructingEnabled")]
    public PersistentProperty<bool> CutTimeInHalfConstructingEnabled { get; } = new(group, "constructingEnabled");

    [BalanceProperty("constructingPopupEnabled")]
    public PersistentProperty<bool> CutTimeInHalfConstructingPopupEnabled { get; } = new(group, "constructingPopupEnabled");

    [BalanceProperty("upgradingEnabled")]
    public PersistentProperty<bool> CutTimeInHalfUpgradingEnabled { get; } = new(group, "upgradingEnabled");

    [BalanceProperty("upgradingPopupEnabled")]
    public PersistentProperty<bool> CutTimeInHalfUpgradingPopupEnabled { get; } = new(group, "upgradingPopupEnabled");
}

[BalancePropertyClass("craneManager", IsBaseKey = true)]
public sealed class EventIslandCraneManagerProperties(IPropertyDictionary group)
{
    /// <summary>The price for hiring another crane; <see cref="Currency.Invalid"/> if that isn't possible.</summary>
    [BalanceProperty("extraCraneCost", RequiredKey = false)]
    public Currency ExtraCraneCost { get; } = group.GetOptionalProperty("extraCraneCost", Currency.Invalid);
}
