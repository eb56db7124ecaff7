using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>How long a type of balloon is shown, and when it may appear again.</summary>
[BalancePropertyClass("walkerBalloon")]
public class WalkerBalloonProperties(IPropertyDictionary node)
{
    [BalanceProperty("balloonType", Overridable = false)]
    public WalkerBalloonType BalloonType { get; } = node.GetProperty<WalkerBalloonType>("balloonType");

    /// <summary>The group that limits how many balloons are shown at once.</summary>
    [BalanceProperty("groupType")]
    public WalkerBalloonType GroupType { get; } = node.GetProperty<WalkerBalloonType>("groupType");

    /// <summary>Negative if the balloon stays until it is collected.</summary>
    [BalanceProperty("showDuration")]
    public double ShowDurationSeconds { get; } = node.GetProperty<double>("showDuration");

    /// <summary>In minutes of play, like <see cref="CooldownAfterShowMinutes"/>.</summary>
    [BalanceProperty("cooldownAfterClickMinutes")]
    public int CooldownAfterClickMinutes { get; } = node.GetProperty<int>("cooldownAfterClickMinutes");

    [BalanceProperty("cooldownAfterShowMinutes")]
    public int CooldownAfterShowMinutes { get; } = node.GetProperty<int>("cooldownAfterShowMinutes");

    public static IReadOnlyList<WalkerBalloonProperties> CreateAll(IPropertyDictionaryRoot root, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("walkerBalloon", node => node.GetProperty<WalkerBalloonType>("balloonType") switch
        {
            WalkerBalloonType.XP => new XPWalkerBalloonProperties(node, multipliers),
            WalkerBalloonType.SilverKey or WalkerBalloonType.Present => new AmountWalkerBalloonProperties(node),
            _ => new WalkerBalloonProperties(node),
        });
}
