using Harborside.Game.Economy;
using Harborside.Game.LiveOps;

namespace Harborside.Game.CityLife;

/// <summary>A present. It goes with the presents event.</summary>
public sealed class PresentWalkerBalloon(
    WalkerBalloonData data, AmountWalkerBalloonProperties properties, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    public override bool IsAvailable =>
        base.IsAvailable && Dependencies.PresentsEventManager.CurrentState == GameplayEventState.Enabled;

    public override void OnCarried() => Dependencies.PresentsEventManager.StateChangedEvent += OnStateChanged;

    protected override void OnCollected() => Earn(new Currency(CurrencyType.Present, properties.Amount.PickRandom()));

    protected override void OnExpired() => Dependencies.PresentsEventManager.StateChangedEvent -= OnStateChanged;

    private void OnStateChanged(GameplayEventState state)
    {
        if (state != GameplayEventState.Enabled)
            Expire();
    }
}
