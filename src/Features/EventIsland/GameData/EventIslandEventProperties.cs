using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>The game data that an event brings along for its island. What is missing throws, and the event never runs.</summary>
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

    /// <summary>What the island has without any building.</summary>
    public int BaseHappiness { get; }

    public Currencies StartCurrencies { get; }

    public IReadOnlyList<EventIslandBuildingProperties> StartBuildings { get; }

    /// <summary>What one plays for.</summary>
    public BuildingProperties HelpPanelRewardBuilding { get; }

    /// <summary>Which prices of land a sale may lower here.</summary>
    public ExpansionSaleEvent.DiscountType AllowedExpansionSaleDiscountType { get; }

    public int NotificationHoursBeforeEvent { get; }

    public int Notification1HoursBeforeEventEnd { get; }

    public int Notification2HoursBeforeEventEnd { get; }

    public ExpansionCostProperties ExpansionCostProperties { get; }

    public EventIslandCutTimeInHalfProperties CutTimeInHalfProperties { get; }

    /// <summary>The invalid currency when no more cranes can be hired.</summary>
    public Currency ExtraCraneCost { get; }

    /// <summary>How often a film may shorten a wait here. Events that began before there was such a limit keep the town's.</summary>
    public VideoAdsProperties? VideoAdsProperties { get; }

    // An event without an island would never let go of its schedule.
    private static IslandSetup ReadIslandSetup(EventIslandType type) =>
        Resources.Content.ReadText(MapPath) is { } map && type is EventIslandType.ClassicProfitCollected
            ? IslandSetupReader.Read(MapPath, map)
            : throw new FormatException($"There is no map for an event island of type {type}");
}

/// <summary>Whether videos halve the waits on the island.</summary>
public sealed class EventIslandCutTimeInHalfProperties(IPropertyDictionary group) : ICutTimeInHalfProperties
{
    public bool CutTimeInHalfConstructingEnabled { get; } = group.GetProperty<bool>("constructingEnabled");

    public bool CutTimeInHalfConstructingPopupEnabled { get; } = group.GetProperty<bool>("constructingPopupEnabled");

    public bool CutTimeInHalfUpgradingEnabled { get; } = group.GetProperty<bool>("upgradingEnabled");

    public bool CutTimeInHalfUpgradingPopupEnabled { get; } = group.GetProperty<bool>("upgradingPopupEnabled");
}
