using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that can turn one currency into another.</summary>
public interface ICurrencyConversionBuilding : IBuilding
{
    IUpspeedableProcess? CurrencyConversionProcess { get; }
}
