namespace Harborside.Game.CityLife;

/// <summary>A suggestion of the city advisor.</summary>
public sealed class AdvisorWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    private CityAdvisorAdvice? _advice;

    public override bool IsAvailable =>
        base.IsAvailable && (_advice ??= Dependencies.Island.CityAdvisor.GenerateAdvice()) != null;

    protected override void OnCollected() => _advice?.ShowAdvice();
}
