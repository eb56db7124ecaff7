namespace Harborside.Game.CityLife;

/// <summary>What the city advisor has to say.</summary>
public sealed class AdvisorWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    public override bool IsAvailable => base.IsAvailable && Dependencies.Island.CityAdvisor.GenerateAdvice() != null;

    // On the way here the town may have got what it needed.
    protected override void OnCollected()
    {
        if (Dependencies.Island.CityAdvisor.GenerateAdvice() is { } advice)
            Dependencies.PopupManager.RequestSinglePopup(advice);
    }
}
