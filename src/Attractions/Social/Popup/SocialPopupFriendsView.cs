using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The player's friends, and the way to new ones.</summary>
public sealed class SocialPopupFriendsView : SocialPopupListView
{
    public override SocialPopupTab Tab => SocialPopupTab.Friends;

    public override string Title => "friends";

    public override string Hint => "social_friends_hint";

    public required QVBButton FindButton { get; init; }

    public static SocialPopupFriendsView Create()
    {
        var find = Build.Button("find_friends", Tone.Blue, "invite");
        var view = Create(list => new SocialPopupFriendsView { List = list, FindButton = find, Corner = find.Centred() });
        find.Clicked += () => view.Stage.Game.PopupManager.RequestInActiveSequence(new FriendSuggestionPopupRequest());
        return view;
    }

    public override void Refresh()
    {
        base.Refresh();
        FindButton.Object.IsActive = Friends.MyUserId != null;
    }

    // Tessie is always at home, with and without an account.
    protected override IEnumerable<Component> CreateCards() =>
        Friends.GetConfirmedFriends().DefaultIfEmpty(Friend.CreateDummyFriendModel()).Select(CreateCard);

    private Component CreateCard(Friend friend)
    {
        var visit = Build.Button("visit").High(68).Grow();
        visit.Clicked += () => Visit(friend.UserId);
        return PlayerCard.Create(
            friend, Social.GetProfileData(friend.UserId), Tone.Blue, Build.Row(Build.Tight, visit, friend.IsRealFriend ? CreateProfileButton(friend) : null));
    }

    private QVBButton CreateProfileButton(Friend friend)
    {
        var profile = Build.Tool("info", Tone.Blue, 68);
        profile.Clicked += () => ShowProfile(friend.UserId);
        return profile;
    }
}
