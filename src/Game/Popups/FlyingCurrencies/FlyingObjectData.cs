using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>What a flying picture shows, and what it adds to its target.</summary>
/// <param name="Value">The amount that the target adds when the picture arrives.</param>
/// <param name="Delay">Seconds until the picture starts.</param>
/// <param name="EarnSource">The object of the game from which the picture starts.</param>
public abstract record FlyingObjectData(long Value, float Delay, object? EarnSource);

public sealed record FlyingCurrencyData(
    Currency Currency, CurrenciesEarnedReason CurrenciesEarnedReason, decimal Multiplier, float Delay, object? EarnSource)
    : FlyingObjectData(Currency.Value, Delay, EarnSource)
{
    public override string ToString() => $"{nameof(FlyingCurrencyData)}:{nameof(Currency)}={Currency}";
}

public sealed record FlyingBuildingData(
    IBuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, BuildingSource BuildingSource, int Amount,
    object? EarnSource, float Delay = 0)
    : FlyingObjectData(Amount, Delay, EarnSource)
{
    public override string ToString() => $"{nameof(FlyingBuildingData)}:{nameof(BuildingProperties)}={BuildingProperties.BaseKey}";
}

public sealed record FlyingRoadData(RoadType RoadType) : FlyingObjectData(Value: 1, Delay: 0, EarnSource: null)
{
    public override string ToString() => $"{nameof(FlyingRoadData)}:{nameof(RoadType)}={RoadType}";
}
