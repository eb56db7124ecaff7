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

    public CurrencyAnimationTarget? CurrencyFallbackTarget { get; set; }

    /// <summary>The targets for new buildings, and for buildings whose placement was cancelled.</summary>
    public Dictionary<BuildingSource, CurrencyAnimationTarget> BuildingTargets { get; } = [];

    /// <summary>Adds a target that exists only for a while.</summary>
    public void RegisterDynamicCurrencyAnimationTarget(Currency currency, CurrencyAnimationTarget target) =>
        _dynamicTargets.Add(currency.ToCurrencyType(), target);

    public void ClearDynamicCurrencyAnimationTargets() => _dynamicTargets.Clear();

    public CurrencyAnimationTarget? FindCurrencyAnimationTarget(FlyingObjectData data) => data switch
    {
        FlyingBuildingData building => BuildingTargets.GetValueOrDefault(building.BuildingSource),
        FlyingRoadData => BuildingTargets.GetValueOrDefault(BuildingSource.Road),
        FlyingCurrencyData currency => FindCurrencyAnimationTarget(currency.Currency.ToCurrencyType()),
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
