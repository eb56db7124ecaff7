using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Balloons of which only so many are seen together.</summary>
[BalancePropertyClass("walkerBalloonGroup")]
[BalanceMinimumProperties(0, "maxSimultaneousVisible")]
public sealed class WalkerBalloonGroupProperties(IPropertyDictionary node)
{
    public WalkerBalloonType GroupType { get; } = node.GetProperty<WalkerBalloonType>("groupType");

    /// <summary>0 for any number.</summary>
    public int MaxSimultaneousVisible { get; } = node.GetProperty<int>("maxSimultaneousVisible");
}
