using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Requests the two dialogs that tell what has happened and what the player should do. The game begins when they are closed.</summary>
public sealed class FriendEmergenciesIntroPopupRequest(
    FriendEmergenciesDialogType introDialogType, FriendEmergenciesDialogType tutorialDialogType, Friend friend, Action onFinished)
    : PopupRequest(PopupDismissableType.BackButton, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public FriendEmergenciesDialogType IntroDialogType => introDialogType;

    public FriendEmergenciesDialogType TutorialDialogType => tutorialDialogType;

    public Friend Friend => friend;

    public override void End() => onFinished();
}
