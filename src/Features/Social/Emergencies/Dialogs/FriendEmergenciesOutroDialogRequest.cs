using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Requests the dialog that shows the result and the reward, and can send a friend request to a stranger.</summary>
/// <param name="isSuccess">Whether the player has achieved anything.</param>
/// <param name="isPartial">Whether something was left to do.</param>
/// <param name="rewards">What the player has earned; empty after a failure.</param>
/// <param name="socialRewards">The additional reward that friends share.</param>
public sealed class FriendEmergenciesOutroDialogRequest(
    FriendEmergenciesDialogType dialogType, bool isSuccess, bool isPartial, Friend friend, Currencies rewards, Currencies socialRewards, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergenciesDialogType DialogType => dialogType;

    public bool IsSuccess => isSuccess;

    public bool IsPartial => isPartial;

    public Friend Friend => friend;

    public Currencies Rewards => rewards;

    public Currencies SocialRewards => socialRewards;

    public override void End() => onFinished();
}
