using Harborside.Game.Economy;

namespace Harborside.Game.CityLife;

/// <summary>A present. It disappears when the presents event ends.</summary>
public sealed class PresentWalkerBalloon(
    WalkerBalloonData data, AmountWalkerBalloonProperties properties, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    public override bool IsAvailable =>
        base.IsAvailable && Dependencies.PresentsEventManager.CurrentState == GameplayEventState.Enabled;

    public override void OnCarried() => Dependencies.PresentsEventManager.StateChangedEvent += OnStateChanged;

    protected override void OnCollected() => Earn(Currency.PresentCurrency(properties.Amount.PickRandom()));

    protected override void OnExpired() => Dependencies.PresentsEventManager.StateChangedEvent -= OnStateChanged;

    private void OnStateChanged(GameplayEventState state)
    {
        if (state != GameplayEventState.Enabled)
            Expire();
    }
}
