using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendSuggestionPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Players who are about as far as this one. Whoever has been asked stays where he is, so that it can be taken back.</summary>
public sealed class FriendSuggestionPopup : Popup<FriendSuggestionPopupRequest>
{
    private const float RowHeight = 324;

    private readonly List<string> _userIds = [];

    // Whose cards are there, and whether it was known how he looks.
    private readonly List<(string UserId, bool HasProfile)> _shown = [];
    private readonly List<FriendRequestButton> _buttons = [];
    private readonly GameStage _stage;
    private readonly SocialFeaturesManager _social;
    private readonly EqualCellGrid _list = Build.Grid(5, Build.Near);
    private readonly ScrollView _cards;
    private readonly Component _nobody = Build.Empty("friends", "friend_suggestions_none", "friend_suggestions_none_text");

    public FriendSuggestionPopup(GameStage stage)
    {
        (_stage, _social, _cards) = (stage, stage.Game.Get<SocialFeaturesManager>(), Build.Scrolled(_list).Grow());
        var code = Build.Button("have_a_code", Tone.Blue);
        code.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new AddFriendPopupRequest());
        var content = Build.Column(0, _cards, _nobody);

        // There is room for one row before the server has answered.
        Placement.Of(content).MinHeight = RowHeight;
        this.In(Build.PopupFrame("find_friends", Tone.Blue, content, code, width: Build.Large));
    }

    public override string AnalyticsScreenName => "friend_suggestions";

    protected override void OnPopupOpen(FriendSuggestionPopupRequest request)
    {
        Listen(ShowUsers, on => _social.FriendsModule.StateChangedEvent += on, on => _social.FriendsModule.StateChangedEvent -= on);
        Listen(ShowUsers, on => _social.SyncingChangedEvent += on, on => _social.SyncingChangedEvent -= on);
        _userIds.Clear();
        _shown.Clear();
        _list.Object.DestroyChildren();
        _nobody.Object.IsActive = false;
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
        (_cards.Object.IsActive, _nobody.Object.IsActive) = (users.Length > 0, users.Length == 0);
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
