using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>What is said when an emergency is over. Both texts are keys.</summary>
/// <param name="Character">The picture of who says it; the friend himself if there is none.</param>
/// <param name="Banner">How it went.</param>
public sealed record FriendEmergencyOutro(string? Character, string Banner, string Text);

/// <summary>Tells the player how it went and what it has brought, and strangers can become friends.</summary>
/// <param name="rewards">What the player has earned himself; nothing when he has achieved nothing.</param>
/// <param name="socialRewards">What friends share.</param>
public sealed class FriendEmergenciesOutroPopupRequest(
    FriendEmergencyOutro outro, bool isSuccess, Friend friend, Currencies rewards, Currencies socialRewards, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergencyOutro Outro => outro;

    public bool IsSuccess => isSuccess;

    public Friend Friend => friend;

    public Currencies Rewards => rewards;

    public Currencies SocialRewards => socialRewards;

    public override void End() => onFinished();
}
