/*
 * Fills the friends tab with a card for each confirmed friend and, after login, one for each
 * suggestion. The base class calls CreateRows on every Refresh and puts the results into the grid.
 * CreateCard and CreateSuggestion add their own buttons and share the last CreateCard for
 * portrait, name and level.
 */
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The player's friends, and those who could become some.</summary>
public sealed class SocialPopupFriendsView : SocialPopupListView
{
    private const float CardHeight = 324, PortraitSize = 150;

    public override SocialPopupTab Tab => SocialPopupTab.Friends;

    public override string Hint => "social_friends_hint";

    /// <summary>
    /// Makes the base class ask for rows without a login too. CreateRows then holds back the
    /// suggestions itself.
    /// </summary>
    protected override bool NeedsSignIn => false;

    public static SocialPopupFriendsView Create() => Create(
        Build.Grid(5, Build.Near), "friends", "social_no_friends", (list, notice) => new SocialPopupFriendsView { List = list, Notice = notice });

    protected override IEnumerable<Component> CreateRows()
    {
        // Tessie is always at home, with and without an account.
        IReadOnlyList<Friend> friends = [.. Friends.GetConfirmedFriends()];
        // The dummy friend appears only when the list is empty: 0 friends give one dummy card, 2
        // friends give two cards and no dummy.
        foreach (var friend in friends.Count > 0 ? friends : [Friend.CreateDummyFriendModel()])
            yield return CreateCard(friend);
        foreach (var friend in Login.IsLoggedIn ? Friends.FriendSuggestions : [])
            yield return CreateSuggestion(friend);
    }

    private Component CreateCard(Friend friend)
    {
        var visit = Build.Button("visit").High(68).Grow();
        visit.Clicked += () => Visit(friend.UserId);
        // A friend whose IsRealFriend is false gets the visit button alone, so he can't be removed
        // from here.
        var action = friend.IsRealFriend ? Build.Row(Build.Tight, visit, CreateRemoveButton(friend)) : Build.Row(Build.Tight, visit);
        return CreateCard(friend, Tone.Blue, action);
    }

    private Component CreateSuggestion(Friend friend)
    {
        var ask = Build.Button("add_friend", Tone.Blue).High(68).Grow();
        ask.Clicked += () => Friends.InviteFriendSuggestion(friend.UserId, onSuccess: null);
        return CreateCard(friend, Tone.Gray, Build.Row(0, ask));
    }

    private Component CreateCard(Friend friend, Tone tone, Component action) => Build
        .Card(new UIText(Localization.Literal(friend.DisplayName)), tone, CreateAvatar(friend.UserId, PortraitSize), action: action.Stand(Stand.Fill))
        .High(CardHeight)
        .With(Build.Star(new UIText(Localization.Integer(friend.XPLevel)), 74), 0.14f, 0.25f);

    private QVBButton CreateRemoveButton(Friend friend)
    {
        var remove = Build.Tool("bin", Tone.Gray, 68);
        // The press only asks. RemoveFriend runs from the left button of the question, while the
        // right one is given no action.
        remove.Clicked += () => Stage.Game.PopupManager.RequestInActiveSequence(new Popups.GenericPopupRequest("remove_friend")
            .SetTexts(Localization.Literal(friend.DisplayName), Localization.Key("remove_friend_text"))
            .SetLeftButton(Localization.Key("remove_friend"), () => Friends.RemoveFriend(friend), ButtonStyleType.RectangleLarge_Red)
            .SetRightButton(Localization.Key("keep_friend"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));
        return remove;
    }
}
