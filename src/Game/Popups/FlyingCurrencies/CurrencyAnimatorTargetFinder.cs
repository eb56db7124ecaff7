using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>Finds the targets of flying pictures on a screen.</summary>
public sealed class CurrencyAnimatorTargetFinder : Component
{
    private readonly Dictionary<CurrencyType, CurrencyAnimationTarget> _dynamicTargets = [];

    /// <summary>Finders with higher values are asked first.</summary>
    public int Priority { get; init; }

    public Dictionary<CurrencyType, CurrencyAnimationTarget> CurrencyTargets { get; } = [];

    /// <summary>The targets for gains with a certain reason, which come before all others.</summary>
    public Dictionary<(CurrencyType Type, CurrenciesEarnedReason Reason), CurrencyAnimationTarget> EarnSourceTargets { get; } = [];

    public CurrencyAnimationTarget? CurrencyFallbackTarget { get; set; }

    /// <summary>The targets for new buildings, and for buildings whose placement was cancelled.</summary>
    public Dictionary<BuildingSource, CurrencyAnimationTarget> BuildingTargets { get; } = [];

    /// <summary>The target for buildings and roads without one of their own.</summary>
    public CurrencyAnimationTarget? BuildingFallbackTarget { get; set; }

    /// <summary>Adds a target that exists only for a while.</summary>
    public void RegisterDynamicCurrencyAnimationTarget(Currency currency, CurrencyAnimationTarget target) =>
        _dynamicTargets.Add(currency.ToCurrencyType(), target);

    public void ClearDynamicCurrencyAnimationTargets() => _dynamicTargets.Clear();

    public CurrencyAnimationTarget? FindCurrencyAnimationTarget(FlyingObjectData data) => data switch
    {
        FlyingBuildingData building => BuildingTargets.GetValueOrDefault(building.BuildingSource) ?? BuildingFallbackTarget,
        FlyingRoadData => BuildingTargets.GetValueOrDefault(BuildingSource.Road) ?? BuildingFallbackTarget,
        FlyingCurrencyData { Currency: var currency, CurrenciesEarnedReason: var reason } =>
            EarnSourceTargets.GetValueOrDefault((currency.ToCurrencyType(), reason)) ?? FindCurrencyAnimationTarget(currency.ToCurrencyType()),
        _ => null,
    };

    protected override void OnFirstFrame()
    {
        if (CurrencyAnimationSpawner.IsAvailable)
            CurrencyAnimationSpawner.Instance!.RegisterCurrencyAnimationTargetFinder(this);
    }

    protected override void OnDestroyed()
    {
        if (CurrencyAnimationSpawner.IsAvailable)
            CurrencyAnimationSpawner.Instance!.UnregisterCurrencyAnimationTargetFinder(this);
    }

    private CurrencyAnimationTarget? FindCurrencyAnimationTarget(CurrencyType type) =>
        _dynamicTargets.GetValueOrDefault(type)
        ?? CurrencyTargets.GetValueOrDefault(type.ToCounterType())
        ?? CurrencyFallbackTarget;
}
