using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendSuggestionPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Suggests players of a similar level as friends. Those who were sent a request are in the inbox from then on.</summary>
public sealed class FriendSuggestionPopup : Popup<FriendSuggestionPopupRequest>
{
    private const float RowHeight = 324;

    // The players whose cards exist, and whether their profile was loaded when the card was created.
    private readonly List<(string UserId, bool HasProfile)> _shown = [];
    private readonly List<FriendRequestButton> _buttons = [];
    private readonly GameStage _stage;
    private readonly SocialFeaturesManager _social;
    private readonly EqualCellGrid _list = Build.Grid(PlayerCard.Columns, Build.Near);
    private readonly ScrollView _cards;
    private readonly Component _nobody = Build.Empty("friends", "friend_suggestions_none", "friend_suggestions_none_text");

    public FriendSuggestionPopup(GameStage stage)
    {
        _stage = stage;
        _social = stage.Game.SocialFeaturesManager;
        _cards = Build.Scrolled(_list).Grow();
        _list.CentresSingleRow = true;
        var code = Build.Button("have_a_code", Tone.Blue);
        code.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new AddFriendPopupRequest());
        var content = Build.Column(0, _cards, _nobody);

        // Keeps space for one row before the suggestions are loaded.
        Placement.Of(content).MinHeight = RowHeight;
        this.In(Build.PopupFrame("find_friends", Tone.Blue, content, code));
    }

    public override string AnalyticsScreenName => "friend_suggestions";

    protected override void OnPopupOpen(FriendSuggestionPopupRequest request)
    {
        Listen(ShowUsers, on => _social.FriendsModule.StateChangedEvent += on, on => _social.FriendsModule.StateChangedEvent -= on);
        Listen(ShowUsers, on => _social.SyncingChangedEvent += on, on => _social.SyncingChangedEvent -= on);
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
        var users = friends.FriendSuggestions;
        (_cards.Object.IsActive, _nobody.Object.IsActive) = (users.Count > 0, users.Count == 0);
        (string, bool)[] cards = [.. users.Select(user => (user.UserId, !_social.GetProfileData(user.UserId).IsEmpty))];

        // Creates new cards only if the players have changed, so that a button doesn't disappear while it is being clicked.
        if (!_shown.SequenceEqual(cards))
        {
            _list.Object.DestroyChildren();
            _buttons.Clear();
            foreach (var user in users)
            {
                var button = new FriendRequestButton(_stage);
                var card = new PlayerCard(button);
                card.Show(user, _social.GetProfileData(user.UserId));
                card.Object.SetParent(_list.Object);
                _buttons.Add(button);
            }
            _shown.Clear();
            _shown.AddRange(cards);
        }
        for (var index = 0; index < users.Count; index++)
            _buttons[index].Show(users[index].UserId);
    }
}
