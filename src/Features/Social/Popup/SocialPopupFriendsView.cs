using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The tab with the player's friends, and a button to find new ones.</summary>
public sealed class SocialPopupFriendsView : SocialPopupContentView
{
    private readonly QVBButton _findButton = Build.Button("find_friends", Tone.Blue, "invite");
    private readonly FriendViewRecyclerLayout _list;

    public SocialPopupFriendsView(GameStage stage)
        : base(stage)
    {
        (Corner, _list) = (_findButton.Centred(), FriendViewRecyclerLayout.Create(Social, Visit, ShowProfile));
        _findButton.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new FriendSuggestionPopupRequest());
        _findButton.IsInteractable = false;
        Build.Column(0, _list.Grow()).Grow().Object.Add(this);
    }

    public override SocialPopupTab Tab => SocialPopupTab.Friends;

    public override string Title => "friends";

    public override ILocalizedString Hint { get; } = Localization.Format(
        Localization.Key("visit_friends_and_collect_x_from_y"), FriendPoints, Localization.PluralKey("friend_building", 2));

    public override Component Corner { get; }

    public override void UpdateVisuals()
    {
        // Initialize scrolls to the top, so the position is restored.
        var position = _list.Position;
        _list.Initialize([.. Friends.GetConfirmedFriends().Select(friend => new FriendViewElement(friend))]);
        _list.Position = position;
    }

    protected override void OnEnabled() => _findButton.IsInteractable = true;

    protected override void OnDisabled()
    {
        _findButton.IsInteractable = false;
        _list.Deinitialize();
    }
}
