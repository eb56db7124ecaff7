using Harborside.Game.Popups;

namespace Harborside.Game.CityLife;

/// <summary>What the city advisor has to say.</summary>
public sealed class AdvisorWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    private readonly GenericPopupRequest? _advice = dependencies.Island.CityAdvisor.GenerateAdvice();

    public override bool IsAvailable => base.IsAvailable && _advice != null;

    protected override void OnCollected() => Dependencies.PopupManager.RequestSinglePopup(_advice!);
}
