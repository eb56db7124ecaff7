using Harborside.Game.Economy;

namespace Harborside.Game.CityLife;

public sealed class CashWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    private const int MinAmount = 20;
    private const int MaxAmount = 50;

    protected override void OnCollected() =>
        Earn(Currency.CashCurrency(LevelAmount.Draw(MinAmount, MaxAmount, Dependencies.XPLevel.Level)));
}
