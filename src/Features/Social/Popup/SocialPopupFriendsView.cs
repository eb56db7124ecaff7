using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>The tab with the player's friends, and a button to find new ones.</summary>
public sealed class SocialPopupFriendsView : SocialPopupContentView
{
    private readonly QVBButton _findButton = Build.Button("find_friends", Tone.Blue, "invite");
    private readonly EqualCellGrid _list = PlayerCard.CreateGrid();

    public SocialPopupFriendsView(GameStage stage)
        : base(stage)
    {
        Corner = _findButton.Centred();
        _findButton.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new FriendSuggestionPopupRequest());
        Build.Column(0, Build.Scrolled(_list).Grow()).Grow().Object.Add(this);
    }

    public override SocialPopupTab Tab => SocialPopupTab.Friends;

    public override string Title => "friends";

    public override ILocalizedString Hint { get; } = Localization.Format(
        Localization.Key("visit_friends_and_collect_x_from_y"), FriendPoints, Localization.PluralKey("friend_building", 2));

    public override Component Corner { get; }

    // Real players come before simulated neighbours.
    public override void UpdateVisuals()
    {
        _list.Object.DestroyChildren();
        foreach (var friend in Friends.GetConfirmedFriends().OrderBy(friend => Neighbour.Find(friend.UserId) != null))
            CreateCard(friend).Object.SetParent(_list.Object);
    }

    private FrameViewWithHeader CreateCard(Friend friend)
    {
        var visit = Build.Button("visit").High(68).Grow();
        visit.Clicked += () => Visit(friend.UserId);
        var card = PlayerCard.Create(
            friend, Social.GetProfileData(friend.UserId), Tone.Blue, Build.Row(Build.Tight, visit, friend.IsRealFriend ? CreateProfileButton(friend) : null));
        return friend.IsRealFriend ? card.With(CreateRemoveButton(friend), 0.88f, 0.23f) : card;
    }

    private QVBButton CreateProfileButton(Friend friend)
    {
        var profile = Build.IconButton("info", Tone.Blue, 68);
        profile.Clicked += () => ShowProfile(friend.UserId);
        return profile;
    }

    private QVBButton CreateRemoveButton(Friend friend)
    {
        var remove = HoverTooltip.On(Build.IconButton("close", Tone.Gray, 40), "remove_friend");
        remove.Clicked += () => Friends.RequestRemoveFriendPopup(friend);
        return remove;
    }
}
