using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>Knows where on a screen gains land.</summary>
public sealed class CurrencyAnimatorTargetFinder : Component
{
    private readonly Dictionary<CurrencyType, CurrencyAnimationTarget> _dynamicTargets = [];

    /// <summary>The one with the highest is asked first.</summary>
    public int Priority { get; init; }

    public Dictionary<CurrencyType, CurrencyAnimationTarget> CurrencyTargets { get; } = [];

    public CurrencyAnimationTarget? CurrencyFallbackTarget { get; set; }

    /// <summary>Where buildings go back that were not placed after all, and where new ones arrive.</summary>
    public Dictionary<BuildingSource, CurrencyAnimationTarget> BuildingTargets { get; } = [];

    /// <summary>For a view that is there for a while.</summary>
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

    // Cranes that are only lent land where the others do.
    private CurrencyAnimationTarget? FindCurrencyAnimationTarget(CurrencyType type) =>
        _dynamicTargets.GetValueOrDefault(type)
        ?? CurrencyTargets.GetValueOrDefault(type.IsCrane() ? CurrencyType.Crane : type)
        ?? CurrencyFallbackTarget;
}
