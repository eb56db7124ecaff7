using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that employs people and earns profit with them.</summary>
public interface ICommercialBuilding : IBuilding
{
    /// <summary>Raised when the number of employees changes, with the new number and the change.</summary>
    event Action<int, int>? EmployeeCountChangedEvent;

    /// <summary>Raised when profit can be collected, and with null when it no longer can.</summary>
    event Action<ProfitCollectBehaviour?>? AvailableProfitChangedEvent;

    /// <summary>Raised when the player collects profit, with the amounts and the multiplier that was applied to the experience.</summary>
    event Action<Currencies, decimal>? ProfitCollectedEvent;

    int Employees { get; }

    int MaxEmployees { get; }

    /// <summary>The wait for the next profit, or null if there is none.</summary>
    ITimingProcess? ProfitTimingProcess { get; }

    /// <summary>The profit that waits to be collected.</summary>
    ProfitCollectBehaviour? ProfitCollectBehaviour { get; }

    /// <summary>The profit of one cycle if all jobs are filled.</summary>
    Currencies CurrentProfit { get; }

    CurrencyType ProfitCurrencyType { get; }

    /// <summary>Whether the parts of a profit are being collected one after the other, because the player holds the button.</summary>
    bool IsCollecting { get; }
}
