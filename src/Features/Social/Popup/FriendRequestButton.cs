using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Sends a friend request to another player, cancels it, or ends the friendship, depending on the present status. Requests from the other
/// player are answered in the inbox, so the button is disabled for them.
/// </summary>
public sealed class FriendRequestButton : Component
{
    public const string Invite = "invite";

    private readonly PopupManager _popupManager;
    private readonly FriendsModule _friends;
    private readonly QVBButton _button;
    private readonly Image _icon;

    // The friend points for a new friend, and a clock while one of the two players hasn't answered.
    private readonly IconLabel _reward = Build.Chip("postcard");
    private readonly Image _hourglass = Build.Icon("clock", 36);
    private string _userId = "";

    /// <param name="button">A button with an icon, if the default one has the wrong size.</param>
    public FriendRequestButton(GameStage stage, QVBButton? button = null)
    {
        (_popupManager, _friends) = (stage.Game.PopupManager, stage.Game.SocialFeaturesManager.FriendsModule);
        _button = button ?? Build.Button(icon: Invite);
        _icon = (Image)_button.Icons[0];
        _button.IsSwitch = true;
        _button.Clicked += OnClicked;
        _button.Over(Build.Row(4, _hourglass, _reward), 1, 0, 8, -30).Object.Add(this);
    }

    private Friend? User => _friends.GetUser(_userId);

    /// <summary>
    /// Whether the button is in the HUD of a visit. There the player is asked before a friendship ends, and the message that a request has
    /// been sent has no button.
    /// </summary>
    public bool IsInVisit { get; init; }

    public static GenericPopupRequest CreateSentPopup(string screenName = "friend_suggestions") => new GenericPopupRequest(screenName)
        .SetTexts(Localization.Key("success"), Localization.Key("menu.friend_invite_sent"));

    /// <summary>Shows the button for a player, and updates it whenever the friendship changes.</summary>
    public void ShowAndUpdate(string userId)
    {
        Listen(Update, on => _friends.StateChangedEvent += on, on => _friends.StateChangedEvent -= on);
        Update();

        void Update() => Show(userId);
    }

    public void Show(string userId)
    {
        _userId = userId;
        Show(User?.FriendStatus ?? EGameFriendStatus.None);
    }

    private void Show(EGameFriendStatus status)
    {
        var (text, tone, icon) = status switch
        {
            EGameFriendStatus.Friends => ("remove_friend", Tone.Gray, "close"),
            EGameFriendStatus.OutgoingPending => ("undo_request", Tone.Gray, null),
            EGameFriendStatus.IncomingPending => ("request_waits", Tone.Gray, null),
            _ => ("add_friend", Tone.Blue, Invite),
        };
        _button.Texts[0].LocalizedString = Localization.Key(text);
        _icon.Object.IsActive = icon != null;
        if (icon != null)
            _icon.Sprite = Resources.Pictures[$"icon-{icon}"];
        _button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(tone)));
        _button.IsInteractable = _friends.MyUserId != null && status is not EGameFriendStatus.IncomingPending;
        var reward = _friends.GetNewFriendPointsReward();
        _reward.Words!.LocalizedString = Localization.Integer(reward.Value, NumberFormatting.PlusX);
        _reward.Object.IsActive = reward.IsValid && status is not EGameFriendStatus.Friends && !_friends.DidReceiveFriendReward(_userId);
        _hourglass.Object.IsActive =
            _reward.Object.IsActive && status is (EGameFriendStatus.OutgoingPending or EGameFriendStatus.IncomingPending);
    }

    private void OnClicked()
    {
        var friend = User;
        switch (friend?.FriendStatus ?? EGameFriendStatus.None)
        {
            case EGameFriendStatus.None:
                _friends.InviteFriendSuggestion(_userId, () => _popupManager.RequestInActiveSequence(
                    IsInVisit ? CreateSentPopup("hud_invite_friend") : CreateSentPopup().SetLeftOkButton()));

                // Until the server has answered.
                _button.IsInteractable = false;
                break;
            case EGameFriendStatus.OutgoingPending:
                _popupManager.RequestInActiveSequence(new GenericPopupRequest("confirm_cancel_pending_request")
                    .SetTexts(Localization.Key("cancel_friend_request"), Localization.Key("download_manager_confirm_cancel"))
                    .SetLeftOkButton(() => Remove(friend!))
                    .SetRightCancelButton());
                break;
            case EGameFriendStatus.Friends when IsInVisit:
                _friends.RequestRemoveFriendPopup(friend!);
                break;
            case EGameFriendStatus.Friends:
                Remove(friend!);
                break;
        }
    }

    // Doesn't wait for the server.
    private void Remove(Friend friend)
    {
        _friends.RemoveFriend(friend);
        Show(EGameFriendStatus.None);
    }
}
