using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

public interface ICommercialBuildingProperties : IBuildingProperties
{
    /// <summary>The number of jobs; like all lists by level, it begins with the new building.</summary>
    IReadOnlyList<int> EmployeesPerLevel { get; }

    /// <summary>The profit of one cycle if all jobs are filled.</summary>
    IReadOnlyList<Currencies> ProfitPerLevel { get; }

    CurrencyType ProfitCurrencyType { get; }

    int ProfitDurationSeconds { get; }

    /// <summary>Multiplies the result of a currency conversion; 0 for a building that can't convert.</summary>
    decimal CurrencyConversionMultiplier { get; }
}
