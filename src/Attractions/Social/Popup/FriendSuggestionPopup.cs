using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendSuggestionPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Players who are about as far as this one. Whoever has been asked stays where he is, so that it can be taken back.</summary>
public sealed class FriendSuggestionPopup : Popup<FriendSuggestionPopupRequest>
{
    private readonly List<string> _userIds = [];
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
        _list.Object.DestroyChildren();
        foreach (var friend in _userIds.Select(friends.GetUser).OfType<Friend>())
        {
            var button = new FriendRequestButton(_stage);
            button.Show(friend.UserId);
            PlayerCard.Create(friend, _social.GetProfileData(friend.UserId), Tone.Blue, button).Object.SetParent(_list.Object);
        }
    }
}
