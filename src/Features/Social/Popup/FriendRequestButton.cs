using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Sends a friend request to another player, cancels it, or ends the friendship, depending on the present status. Requests from the other
/// player are answered in the inbox, so the button is disabled for them.
/// </summary>
public sealed class FriendRequestButton : Component
{
    private readonly FriendsModule _friends;
    private readonly QVBButton _button;

    // The friend points for a new friend.
    private readonly IconLabel _reward = Build.Chip("postcard");
    private string _userId = "";

    /// <param name="button">The button to use, if the default one has the wrong size.</param>
    public FriendRequestButton(GameStage stage, QVBButton? button = null)
    {
        (_friends, _button) = (stage.Game.Get<SocialFeaturesManager>().FriendsModule, button ?? Build.Button(tone: Tone.Blue));
        _button.Clicked += OnClicked;
        _button.Over(_reward, 1, 0, 8, -22).Object.Add(this);
    }

    private Friend? User => _friends.GetUser(_userId);

    /// <summary>Called when a friend request has been sent.</summary>
    public Action? Invited { get; init; }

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
        var (text, tone) = (User?.FriendStatus ?? EGameFriendStatus.None) switch
        {
            EGameFriendStatus.Friends => ("remove_friend", Tone.Gray),
            EGameFriendStatus.OutgoingPending => ("undo_request", Tone.Gray),
            EGameFriendStatus.IncomingPending => ("request_waits", Tone.Gray),
            _ => ("add_friend", Tone.Blue),
        };
        _button.Texts[0].LocalizedString = Localization.Key(text);
        _button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(tone)));
        _button.IsInteractable = _friends.MyUserId != null && User?.FriendStatus is not EGameFriendStatus.IncomingPending;
        var reward = _friends.GetNewFriendPointsReward();
        _reward.Object.IsActive = reward.IsValid && tone is not Tone.Gray && !_friends.DidReceiveFriendReward(userId);
        _reward.Words!.LocalizedString = Localization.Integer(reward.Value, NumberFormatting.PlusX);
    }

    private void OnClicked()
    {
        if (User is not { FriendStatus: not (EGameFriendStatus.None or EGameFriendStatus.Unknown) } friend)
            _friends.InviteFriendSuggestion(_userId, Invited);
        else if (friend.FriendStatus is not EGameFriendStatus.IncomingPending)
            _friends.ConfirmRemoval(friend);
    }
}
