using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Whatever comes next between the player and another one: to ask him, to take that back, to accept, or to say goodbye.</summary>
public sealed class FriendRequestButton : Component
{
    private GameStage _stage = null!;
    private FriendsModule _friends = null!;
    private string _userId = "";

    public required QVBButton Button { get; init; }

    /// <summary>What a new friendship brings.</summary>
    public required Sign Reward { get; init; }

    private Friend? User => _friends.GetUser(_userId);

    public static FriendRequestButton Create()
    {
        var (button, reward) = (Build.Button(tone: Tone.Blue), Build.Chip("postcard"));
        var request = button.Over(reward, 1, 0, 8, -30).Object.Add(new FriendRequestButton { Button = button, Reward = reward });
        button.Clicked += request.OnClicked;
        return request;
    }

    public void Show(GameStage stage, string userId)
    {
        (_stage, _friends, _userId) = (stage, stage.Game.Get<SocialFeaturesManager>().FriendsModule, userId);
        var (text, tone) = (User?.FriendStatus ?? EGameFriendStatus.None) switch
        {
            EGameFriendStatus.Friends => ("remove_friend", Tone.Gray),
            EGameFriendStatus.OutgoingPending => ("undo_request", Tone.Gray),
            EGameFriendStatus.IncomingPending => ("accept_friend", Tone.Green),
            _ => ("add_friend", Tone.Blue),
        };
        Button.Texts[0].LocalizedString = Localization.Key(text);
        Button.SetInteractableStyle(ButtonStyleSettings.Of(Tints.Of(tone)));
        Button.IsInteractable = _friends.MyUserId != null && _friends.State is TavrinFriendsState.Ready;
        var reward = _friends.GetNewFriendPointsReward();
        Reward.Object.IsActive = reward.IsValid && tone is not Tone.Gray && !_friends.DidReceiveFriendReward(userId);
        Reward.Words!.LocalizedString = Localization.Integer(reward.Value);
    }

    private void OnClicked()
    {
        if (User is not { FriendStatus: not (EGameFriendStatus.None or EGameFriendStatus.Unknown) } friend)
            _friends.InviteFriendSuggestion(_userId, onSuccess: null);
        else if (friend.FriendStatus is EGameFriendStatus.IncomingPending)
            _friends.AcceptFriendRequest(friend);
        else if (friend.FriendStatus is EGameFriendStatus.OutgoingPending)
            _friends.RemoveFriend(friend);
        else
            AskToRemove(friend);
    }

    private void AskToRemove(Friend friend) => _stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("remove_friend")
        .SetTexts(Localization.Literal(friend.DisplayName), Localization.Key("remove_friend_text"))
        .SetLeftButton(Localization.Key("remove_friend"), () => _friends.RemoveFriend(friend), ButtonStyleType.RectangleLarge_Red)
        .SetRightButton(Localization.Key("keep_friend"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));
}
