using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that employs people and earns money with them.</summary>
public interface ICommercialBuilding : IBuilding
{
    int Employees { get; }

    int MaxEmployees { get; }

    /// <summary>The wait for the next profit, while there is one.</summary>
    ITimingProcess? ProfitTimingProcess { get; }
}
