using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendSuggestionPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Players who are about as far as this one. Whoever has been asked stays where he is, so that it can be taken back.</summary>
public sealed class FriendSuggestionPopup : Popup<FriendSuggestionPopupRequest>
{
    private readonly List<string> _userIds = [];

    // Whose cards are there, and whether it was known how he looks.
    private readonly List<(string UserId, bool HasProfile)> _shown = [];
    private readonly List<FriendRequestButton> _buttons = [];
    private readonly GameStage _stage;
    private readonly SocialFeaturesManager _social;
    private readonly Cells _list = Build.Grid(5, Build.Near);

    public FriendSuggestionPopup(GameStage stage)
    {
        (_stage, _social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        var code = Build.Button("have_a_code", Tone.Blue);
        code.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new AddFriendPopupRequest());
        var content = Build.Scrolled(_list).High(680);
        Placement.Of(content).MinHeight = 0;
        this.In(Build.Window("find_friends", Tone.Blue, content, code, width: Build.Large));
    }

    public override string AnalyticsScreenName => "friend_suggestions";

    protected override void OnPopupOpen(FriendSuggestionPopupRequest request)
    {
        Listen(ShowUsers, on => _social.FriendsModule.StateChangedEvent += on, on => _social.FriendsModule.StateChangedEvent -= on);
        Listen(ShowUsers, on => _social.SyncingChangedEvent += on, on => _social.SyncingChangedEvent -= on);
        _userIds.Clear();
        _shown.Clear();
        _list.Object.DestroyChildren();
        if (_social.MyUserId != null)
            _social.FriendsModule.RefreshSuggestedFriends();
        ShowUsers();
    }

    private void ShowUsers()
    {
        var friends = _social.FriendsModule;
        if (friends.State is TavrinFriendsState.Busy || _social.IsSyncing)
            return;
        _userIds.AddRange(friends.FriendSuggestions.Select(friend => friend.UserId).Except(_userIds));
        Friend[] users = [.. _userIds.Select(friends.GetUser).OfType<Friend>()];
        (string, bool)[] cards = [.. users.Select(user => (user.UserId, !_social.GetProfileData(user.UserId).IsEmpty))];

        // A button that is pressed just now must not go away.
        if (!_shown.SequenceEqual(cards))
        {
            _list.Object.DestroyChildren();
            _buttons.Clear();
            foreach (var user in users)
            {
                var button = new FriendRequestButton(_stage);
                PlayerCard.Create(user, _social.GetProfileData(user.UserId), Tone.Blue, button).Object.SetParent(_list.Object);
                _buttons.Add(button);
            }
            _shown.Clear();
            _shown.AddRange(cards);
        }
        for (var index = 0; index < users.Length; index++)
            _buttons[index].Show(users[index].UserId);
    }
}
