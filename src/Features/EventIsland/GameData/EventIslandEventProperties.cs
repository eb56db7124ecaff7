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
public sealed class EventIslandEventProperties : IGameplayEventProperties
{
    private const string MapPath = "event-islands/sandbank.txt";

    public EventIslandEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList mainIslands)
    {
        var group = root.GetPropertyDictionary("eventIslandEvent");
        BuildingPropertiesList = new EventIslandBuildingPropertiesList(root, mainIslands);
        IslandSetup = ReadIslandSetup(group.GetProperty<EventIslandType>("eventIslandType"));
        BaseHappiness = group.GetProperty<int>("baseHappiness");
        StartCurrencies = group.GetProperty<Currencies>("startCurrencies");
        StartBuildings = group.GetBuildingPropertiesAmountList<EventIslandBuildingProperties>(BuildingPropertiesList, "startBuildings");
        HelpPanelRewardBuilding = group.GetBuildingProperties(mainIslands, "helpPanelRewardBuilding");
        AllowedExpansionSaleDiscountType = group.GetProperty<ExpansionSaleEvent.DiscountType>("allowedExpansionSaleDiscountType");
        NotificationHoursBeforeEvent = group.GetProperty<int>("notificationHoursBeforeEvent");
        Notification1HoursBeforeEventEnd = group.GetProperty<int>("notification1HoursBeforeEventEnd");
        Notification2HoursBeforeEventEnd = group.GetProperty<int>("notification2HoursBeforeEventEnd");
        ExpansionCostProperties = new ExpansionCostProperties(root.GetPropertyDictionary("expansionCost"), MultiplierProperties.CreateEmpty());
        CutTimeInHalfProperties = new EventIslandCutTimeInHalfProperties(root.GetPropertyDictionary("cutTimeInHalf"));
        ExtraCraneCost = root.GetPropertyDictionary("craneManager").GetOptionalProperty("extraCraneCost", Currency.Invalid);
        if (root.HasPropertyDictionary("eventIslandVideoAds"))
            VideoAdsProperties = new VideoAdsProperties(root.GetPropertyDictionary("eventIslandVideoAds"));
    }

    private enum EventIslandType
    {
        None = 0,
        ClassicProfitCollected = 1,
    }

    public EventIslandBuildingPropertiesList BuildingPropertiesList { get; }

    public IslandSetup IslandSetup { get; }

    /// <summary>Happiness of the island without any buildings.</summary>
    public int BaseHappiness { get; }

    public Currencies StartCurrencies { get; }

    public IReadOnlyList<EventIslandBuildingProperties> StartBuildings { get; }

    /// <summary>The building that the help popup shows as the main reward.</summary>
    public BuildingProperties HelpPanelRewardBuilding { get; }

    /// <summary>The prices of expansions that a sale may reduce on this island.</summary>
    public ExpansionSaleEvent.DiscountType AllowedExpansionSaleDiscountType { get; }

    public int NotificationHoursBeforeEvent { get; }

    public int Notification1HoursBeforeEventEnd { get; }

    public int Notification2HoursBeforeEventEnd { get; }

    public ExpansionCostProperties ExpansionCostProperties { get; }

    public EventIslandCutTimeInHalfProperties CutTimeInHalfProperties { get; }

    /// <summary>The price for hiring another crane; <see cref="Currency.Invalid"/> if that isn't possible.</summary>
    public Currency ExtraCraneCost { get; }

    /// <summary>
    /// Limits for videos that shorten waiting times on the island. Events from before these limits have none, and then those of the main
    /// islands apply.
    /// </summary>
    public VideoAdsProperties? VideoAdsProperties { get; }

    // Throws if there is no map for the type, because an event without an island would never end.
    private static IslandSetup ReadIslandSetup(EventIslandType type) =>
        Resources.Content.ReadText(MapPath) is { } map && type is EventIslandType.ClassicProfitCollected
            ? IslandSetupReader.Read(MapPath, map)
            : throw new FormatException($"There is no map for an event island of type {type}");
}

/// <summary>Whether videos can halve the waiting times on the island.</summary>
public sealed class EventIslandCutTimeInHalfProperties(IPropertyDictionary group) : ICutTimeInHalfProperties
{
    public bool CutTimeInHalfConstructingEnabled { get; } = group.GetProperty<bool>("constructingEnabled");

    public bool CutTimeInHalfConstructingPopupEnabled { get; } = group.GetProperty<bool>("constructingPopupEnabled");

    public bool CutTimeInHalfUpgradingEnabled { get; } = group.GetProperty<bool>("upgradingEnabled");

    public bool CutTimeInHalfUpgradingPopupEnabled { get; } = group.GetProperty<bool>("upgradingPopupEnabled");
}
