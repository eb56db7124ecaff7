using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that employs people and earns money with them.</summary>
public interface ICommercialBuilding : IBuilding
{
    /// <summary>Hands over the number of employees, and by how many it has changed.</summary>
    event Action<int, int>? EmployeeCountChangedEvent;

    /// <summary>Profit waits to be collected, or none does any more.</summary>
    event Action<ProfitCollectBehaviour?>? AvailableProfitChangedEvent;

    /// <summary>Hands over what was collected, and by what an event has multiplied its experience.</summary>
    event Action<Currencies, decimal>? ProfitCollectedEvent;

    int Employees { get; }

    int MaxEmployees { get; }

    /// <summary>The wait for the next profit, while there is one.</summary>
    ITimingProcess? ProfitTimingProcess { get; }

    /// <summary>The profit that waits to be collected.</summary>
    ProfitCollectBehaviour? ProfitCollectBehaviour { get; }

    /// <summary>What a full staff earns in one cycle.</summary>
    Currencies CurrentProfit { get; }

    CurrencyType ProfitCurrencyType { get; }

    /// <summary>Whether one part of the profit after the other is being collected.</summary>
    bool IsCollecting { get; }
}
