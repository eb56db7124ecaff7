using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

[BalancePropertyClass("presentsEvent", IsBaseKey = true)]
public sealed class PresentsEventProperties(IPropertyDictionaryRoot root, BuildingPropertiesList buildings) : IGameplayEventProperties
{
    [BalanceProperty("notificationDaysBeforeEvent")]
    public int NotificationDaysBeforeEvent { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEvent");

    [BalanceProperty("notificationDaysBeforeEventEnd")]
    public int NotificationDaysBeforeEventEnd { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<int>("notificationDaysBeforeEventEnd");

    /// <summary>Price in gold for each missing ticket, when the time is over.</summary>
    [BalanceProperty("ticketToGoldPrice")]
    public decimal TicketToGoldPrice { get; } = root.GetPropertyDictionary("presentsEvent").GetProperty<decimal>("ticketToGoldPrice");

    public IReadOnlyList<PresentsEventMilestoneProperties> AllMilestoneProperties { get; } =
        root.GetPropertyDictionariesWithType("presentsEventMilestone", node => new PresentsEventMilestoneProperties(node, buildings));

    /// <summary>How presents are converted into tickets.</summary>
    public IReadOnlyList<CurrencyConversionProperties> AllCurrencyConversionProperties { get; } = CurrencyConversionProperties.CreateAll(root);
}

[BalancePropertyClass("presentsEventMilestone")]
public sealed class PresentsEventMilestoneProperties(IPropertyDictionary node, BuildingPropertiesList buildings)
    : BaseMilestoneProperties(node, buildings);
