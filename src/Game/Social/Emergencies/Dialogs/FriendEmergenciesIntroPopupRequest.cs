using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>What is said before an emergency begins. All texts are keys.</summary>
/// <param name="Character">The picture of who says it.</param>
/// <param name="Story">What has happened.</param>
/// <param name="Task">What to do about it.</param>
public sealed record FriendEmergencyIntro(string Character, string Title, string Story, string Task);

/// <summary>Somebody explains what has happened at a friend's. The player's time begins when he has heard it.</summary>
public sealed class FriendEmergenciesIntroPopupRequest(FriendEmergencyIntro intro, Friend friend, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergencyIntro Intro => intro;

    public Friend Friend => friend;

    public Action OnFinished => onFinished;
}
