using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList buildings) : IGameplayEventProperties
{
    public int NotificationDaysBeforeEvent { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEvent");

    public int NotificationDaysBeforeEventEnd { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEventEnd");

    /// <summary>What each missing ticket costs when the time is over.</summary>
    public decimal TicketToGoldPrice { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<decimal>("ticketToGoldPrice");

    /// <summary>How many tickets win what.</summary>
    public IReadOnlyList<(long Tickets, Reward Reward)> AllMilestoneProperties { get; } = root.GetPropertyDictionariesWithType(
        "presentsEventMilestone",
        node => (
            node.GetProperty<long>("milestone"),
            new Reward(
                node.GetOptionalProperty("currencyReward", new Currencies()),
                node.GetOptionalBuildingProperties(buildings, "buildingReward") is { } building ? [building] : [],
                [])));

    /// <summary>How presents become tickets.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AllCurrencyConversionProperties { get; } = CurrencyConversionProperties.CreateAll(root);
}
