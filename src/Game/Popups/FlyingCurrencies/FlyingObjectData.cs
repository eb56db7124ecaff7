using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>What one flying picture brings to its target.</summary>
/// <param name="Value">The amount that is added there when it lands.</param>
/// <param name="Delay">Seconds until it starts.</param>
/// <param name="EarnSource">The object of the game from which it starts.</param>
public abstract record FlyingObjectData(long Value, float Delay, object? EarnSource);

public sealed record FlyingCurrencyData(Currency Currency, decimal Multiplier, float Delay, object? EarnSource)
    : FlyingObjectData(Currency.Value, Delay, EarnSource);

public sealed record FlyingBuildingData(
    IBuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, BuildingSource BuildingSource, int Amount,
    object? EarnSource)
    : FlyingObjectData(Amount, Delay: 0, EarnSource);

public sealed record FlyingRoadData(RoadType RoadType) : FlyingObjectData(Value: 1, Delay: 0, EarnSource: null);
