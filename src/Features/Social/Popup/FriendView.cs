using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The card of a friend, with buttons to visit and remove them and to see their profile.</summary>
public sealed class FriendView : Component
{
    private readonly SocialFeaturesManager _social;
    private readonly PlayerCard _card;
    private readonly QVBButton _profileButton = Build.IconButton("info", Tone.Blue, 68);
    private readonly QVBButton _removeButton = HoverTooltip.On(Build.IconButton("close", Tone.Gray, 40), "remove_friend");
    private Friend? _friend;

    /// <param name="visit">Called with the friend's user id.</param>
    /// <param name="showProfile">Called with the friend's user id.</param>
    public FriendView(SocialFeaturesManager social, Action<string> visit, Action<string> showProfile)
    {
        _social = social;
        var visitButton = Build.Button("visit").High(68).Grow();
        visitButton.Clicked += () => visit(FriendId);
        _profileButton.Clicked += () => showProfile(FriendId);
        _removeButton.Clicked += () => social.FriendsModule.RequestRemoveFriendPopup(_friend!);
        _card = new PlayerCard(Build.Row(Build.Tight, visitButton, _profileButton)).With(_removeButton, 0.88f, 0.23f);
        _card.Object.Add(this);
    }

    public string FriendId => _friend?.UserId ?? "";

    public void Initialize(Friend friend)
    {
        _friend = friend;
        var profile = _social.GetProfileData(friend.UserId);
        _card.Show(friend, profile);
        _profileButton.IsInteractable = !profile.IsEmpty;

        // Tessie is always a friend, and has no profile.
        _profileButton.Object.IsActive = _removeButton.Object.IsActive = friend.IsRealFriend;
    }
}
