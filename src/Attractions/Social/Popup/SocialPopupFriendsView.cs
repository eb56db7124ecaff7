using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Server;

namespace Harborside.Game.Social;

/// <summary>The player's friends, and the way to new ones.</summary>
public sealed class SocialPopupFriendsView : SocialPopupListView
{
    private readonly QVBButton _findButton = Build.Button("find_friends", Tone.Blue, "invite");

    public SocialPopupFriendsView(GameStage stage)
        : base(stage)
    {
        Corner = _findButton.Centred();
        _findButton.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new FriendSuggestionPopupRequest());
    }

    public override SocialPopupTab Tab => SocialPopupTab.Friends;

    public override string Title => "friends";

    public override string Hint => "social_friends_hint";

    public override Component Corner { get; }

    public override void Refresh()
    {
        base.Refresh();
        _findButton.Object.IsActive = Friends.MyUserId != null;
    }

    // People come before neighbours. Tessie is always at home, with and without an account.
    protected override IEnumerable<Component> CreateCards() => Friends.GetConfirmedFriends()
        .OrderBy(friend => Neighbour.Find(friend.UserId) != null).DefaultIfEmpty(Friend.CreateDummyFriendModel()).Select(CreateCard);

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
