using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>The dialog after an emergency.</summary>
/// <param name="Character">The picture of the speaker, or null for the friend's avatar.</param>
/// <param name="Banner">Text key: the result.</param>
/// <param name="Text">Text key: what the speaker says.</param>
public sealed record FriendEmergencyOutro(string? Character, string Banner, string Text);

/// <summary>Requests the dialog that shows the result and the reward, and can send a friend request to a stranger.</summary>
/// <param name="rewards">What the player has earned; empty after a failure.</param>
/// <param name="socialRewards">The additional reward that friends share.</param>
public sealed class FriendEmergenciesOutroDialogRequest(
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
