using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>The dialog before an emergency.</summary>
/// <param name="Character">The picture of the speaker, or null for the friend's avatar.</param>
/// <param name="Story">Text key: what has happened.</param>
/// <param name="Task">Text key: what the player should do.</param>
/// <param name="Icons">Icons that explain the task in pictures.</param>
public sealed record FriendEmergencyIntro(string? Character, string Story, string Task, params IReadOnlyList<string> Icons);

/// <summary>Requests the dialog that explains an emergency. The game begins when it is closed.</summary>
public sealed class FriendEmergenciesIntroPopupRequest(FriendEmergencyIntro intro, Friend friend, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergencyIntro Intro => intro;

    public Friend Friend => friend;

    public override void End() => onFinished();
}
