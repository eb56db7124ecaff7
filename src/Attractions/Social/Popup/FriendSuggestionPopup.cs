using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendSuggestionPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Players who are about as far as this one. Whoever has been asked stays where he is, so that it can be taken back.</summary>
public sealed class FriendSuggestionPopup : Popup<FriendSuggestionPopupRequest>, IPopupTemplate
{
    private readonly List<string> _userIds = [];
    private GameStage _stage = null!;
    private SocialFeaturesManager _social = null!;

    public required SceneObject List { get; init; }

    public override string AnalyticsScreenName => "friend_suggestions";

    public static Popup Create()
    {
        var (list, code) = (Build.Grid(5, Build.Near), Build.Button("have_a_code", Tone.Blue));
        var popup = new FriendSuggestionPopup { List = list.Object };
        code.Clicked += () => popup._stage.Game.PopupManager.RequestInActiveSequence(new AddFriendPopupRequest());
        var content = Build.Scrolled(list).High(680);
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window("find_friends", Tone.Blue, content, code, width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _social) = (stage, stage.Game.Get<SocialFeaturesManager>());
    }

    protected override void OnPopupOpen(FriendSuggestionPopupRequest request)
    {
        _social.FriendsModule.StateChangedEvent += ShowUsers;
        _social.SyncingChangedEvent += ShowUsers;
        _userIds.Clear();
        if (_social.MyUserId != null)
            _social.FriendsModule.RefreshSuggestedFriends();
        ShowUsers();
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private void Release()
    {
        if (_social == null)
            return;
        _social.FriendsModule.StateChangedEvent -= ShowUsers;
        _social.SyncingChangedEvent -= ShowUsers;
    }

    private void ShowUsers()
    {
        var friends = _social.FriendsModule;
        if (friends.State is TavrinFriendsState.Busy || _social.IsSyncing)
            return;
        _userIds.AddRange(friends.FriendSuggestions.Select(friend => friend.UserId).Except(_userIds));
        List.DestroyChildren();
        foreach (var friend in _userIds.Select(friends.GetUser).OfType<Friend>())
        {
            var button = FriendRequestButton.Create();
            button.Show(_stage, friend.UserId);
            PlayerCard.Create(friend, _social.GetProfileData(friend.UserId), Tone.Blue, button.Button).Object.SetParent(List);
        }
    }
}
