using Harborside.Game.Buildings;

namespace Harborside.Game.Persistence;

/// <summary>The value names buildings.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class, AllowMultiple = true)]
public sealed class BalanceBuildingReferencePropertyAttribute : BalancePropertyReferenceAttribute
{
    public BalanceBuildingReferencePropertyAttribute(string key)
        : base(key) => IsRootReference = true;

    public BuildingType ExpectedBuildingTypes { get; init; } = BuildingType.AllBuildings;
}
