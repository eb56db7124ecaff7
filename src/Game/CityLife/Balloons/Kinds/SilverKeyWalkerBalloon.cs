using Harborside.Game.Economy;

namespace Harborside.Game.CityLife;

public sealed class SilverKeyWalkerBalloon(
    WalkerBalloonData data, AmountWalkerBalloonProperties properties, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    protected override void OnCollected() => Earn(Currency.SilverKeyCurrency(properties.Amount.PickRandom()));
}
