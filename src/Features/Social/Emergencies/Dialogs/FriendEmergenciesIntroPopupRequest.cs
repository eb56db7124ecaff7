using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>What is said before an emergency begins. All texts are keys.</summary>
/// <param name="Character">The picture of who says it; the friend himself if there is none.</param>
/// <param name="Story">What has happened.</param>
/// <param name="Task">What to do about it.</param>
/// <param name="Icons">The same without words.</param>
public sealed record FriendEmergencyIntro(string? Character, string Story, string Task, params IReadOnlyList<string> Icons);

/// <summary>Somebody explains what has happened at a friend's. The player's time begins when he has heard it.</summary>
public sealed class FriendEmergenciesIntroPopupRequest(FriendEmergencyIntro intro, Friend friend, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergencyIntro Intro => intro;

    public Friend Friend => friend;

    public override void End() => onFinished();
}
