using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

public interface ICommercialBuildingProperties : IBuildingProperties
{
    /// <summary>How many people can work there; like all lists by level, it begins with the new building.</summary>
    IReadOnlyList<int> EmployeesPerLevel { get; }

    /// <summary>What a full staff earns in one cycle.</summary>
    IReadOnlyList<Currencies> ProfitPerLevel { get; }

    CurrencyType ProfitCurrencyType { get; }

    int ProfitDurationSeconds { get; }

    /// <summary>Scales what comes out of a conversion; 0 for a building that has none.</summary>
    decimal CurrencyConversionMultiplier { get; }
}
