using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>A group of balloon types that limits how many of them are shown at once.</summary>
[BalancePropertyClass("walkerBalloonGroup")]
public sealed class WalkerBalloonGroupProperties(IPropertyDictionary node)
{
    [BalanceProperty("groupType", Overridable = false)]
    public WalkerBalloonType GroupType { get; } = node.GetProperty<WalkerBalloonType>("groupType");

    /// <summary>0 for no limit.</summary>
    [BalanceProperty("maxSimultaneousVisible")]
    public int MaxSimultaneousVisible { get; } = node.GetProperty<int>("maxSimultaneousVisible");
}
