using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

public sealed class PresentsEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList buildings) : IGameplayEventProperties
{
    public int NotificationDaysBeforeEvent { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEvent");

    public int NotificationDaysBeforeEventEnd { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEventEnd");

    /// <summary>Price in gold for each missing ticket, when the time is over.</summary>
    public decimal TicketToGoldPrice { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<decimal>("ticketToGoldPrice");

    /// <summary>The rewards, with the number of tickets that each needs.</summary>
    public IReadOnlyList<(long Tickets, Reward Reward)> AllMilestoneProperties { get; } = root.GetPropertyDictionariesWithType(
        "presentsEventMilestone",
        node => (
            node.GetProperty<long>("milestone"),
            new Reward(
                node.GetOptionalProperty("currencyReward", new Currencies()),
                node.GetOptionalBuildingProperties(buildings, "buildingReward") is { } building ? [building] : [],
                [])));

    /// <summary>How presents are converted into tickets.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AllCurrencyConversionProperties { get; } = CurrencyConversionProperties.CreateAll(root);
}
