using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

public sealed class XPWalkerBalloon(
    WalkerBalloonData data, XPWalkerBalloonProperties properties, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    public override bool IsAvailable => base.IsAvailable && !Dependencies.XPLevel.HasReachedMaxLevel;

    protected override void OnCollected()
    {
        var multiplier = Dependencies.Sales.GetXPMultiplier();
        Earn(properties.GetRandomReward(Dependencies.XPLevel.Level, multiplier), multiplier, Clip.CollectXP);
    }
}
