/*
 * Holds the four social tabs under a shared head with the player's portrait, name, friend code and
 * sign-in button. Create builds one content view for each tab, and Initialize prepares them and
 * the tab controller. While the popup is open, events from the social, friends, rewards and avatar
 * modules lead to Refresh, as does a change of tab. Refresh shows the view of the selected tab,
 * lets it fill itself and then updates the head and badges. Release ends the subscriptions on
 * closing and on destruction.
 */
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The other players, on a tab for each thing that one can have to do with them.</summary>
public sealed class SocialPopup : Popup<SocialPopupRequest>, IPopupTemplate
{
    private GameStage _stage = null!;
    private SocialFeaturesManager _social = null!;
    private FriendPointRewardsManager _rewards = null!;

    public required TabController<TabView<SocialPopupTab>, SocialPopupTab> TabController { get; init; }

    public required IReadOnlyList<SocialPopupContentView> Contents { get; init; }

    public required BadgeView InboxBadge { get; init; }

    public required BadgeView RewardsBadge { get; init; }

    public required AvatarView Avatar { get; init; }

    public required QVBText PlayerName { get; init; }

    public required QVBText Hint { get; init; }

    /// <summary>What others type to find the player; a press copies it.</summary>
    public required QVBButton CodeButton { get; init; }

    public required QVBButton FindButton { get; init; }

    public required QVBButton SignInButton { get; init; }

    public override string AnalyticsScreenName => "social_popup";

    /// <summary>
    /// The view is found by its Tab, not by its position. First throws when none matches, so a new
    /// tab needs a content view with the same id.
    /// </summary>
    private SocialPopupContentView? Content => Contents.First(content => content.Tab == TabController.SelectedTabId);

    public static Popup Create()
    {
        var (inboxBadge, rewardsBadge) = (Build.Badge(), Build.Badge());
        TabView<SocialPopupTab>[] tabs =
        [
            CreateTab(SocialPopupTab.Friends, "friends", "friends"),
            CreateTab(SocialPopupTab.Inbox, "mail", "social_inbox"),
            CreateTab(SocialPopupTab.Rankings, "cup", "rankings"),
            CreateTab(SocialPopupTab.Rewards, "friend", "social_rewards"),
        ];
        // The badges are placed by index: 1 is the inbox and 3 the rewards in the array above.
        // Moving a tab there means changing these numbers too.
        tabs[1].Button.With(inboxBadge, 0, 0, 21, 13);
        tabs[3].Button.With(rewardsBadge, 0, 0, 21, 13);
        SocialPopupContentView[] contents =
        [
            SocialPopupFriendsView.Create(), SocialPopupInboxView.Create(), SocialPopupLeaderboardsView.Create(), SocialPopupRewardsView.Create(),
        ];
        var (avatar, name, hint) = (AvatarView.Create(92), Build.Strong(), Build.Body().Quiet());
        var (code, find, signIn) = (Build.Little(default, Tone.Gray), Build.Button("find_friends", Tone.Blue, "invite"), Build.Button("sign_in"));
        var pencil = Build.Round("pencil", Tone.Blue, 48);
        var side = Build.Tabs(tabs);
        var popup = new SocialPopup
        {
            TabController = side.Object.Add(new TabController<TabView<SocialPopupTab>, SocialPopupTab> { Tabs = tabs }),
            Contents = contents,
            InboxBadge = inboxBadge,
            RewardsBadge = rewardsBadge,
            Avatar = avatar,
            PlayerName = name,
            Hint = hint,
            CodeButton = code,
            FindButton = find,
            SignInButton = signIn,
        };
        code.Clicked += popup.CopyCode;
        find.Clicked += popup.FindFriends;
        signIn.Clicked += popup.SignIn;
        pencil.Clicked += popup.SelectAvatar;
        avatar.With(pencil, 1, 1, -8, -10);
        // Each view's Corner goes into the head, and Refresh later shows only that of the selected
        // tab. Views without one contribute null.
        var head = Build.Row(
            Build.Near,
            [
                avatar, Build.Column(0, name, hint).Grow(), .. contents.Select(content => content.Corner), code.Centred(), find.Centred(),
                signIn.Centred(),
            ]).High(92);
        // All four views share the column. They switch themselves off in Initialize, and Refresh
        // switches on one at a time.
        var content = Build.Column(Build.Near, [head, .. contents]).High(780);
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window("friends", Tone.Blue, content, tabs: side, width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        _rewards = stage.Game.Get<FriendPointRewardsManager>();
        foreach (var content in Contents)
            content.Initialize(stage);
        TabController.Initialize();
        // Subscribed once here and not in OnPopupOpen, so Release has nothing to undo for it.
        TabController.TabChangedEvent += _ => Refresh();
    }

    protected override void OnPopupOpen(SocialPopupRequest request)
    {
        // Friends are asked for only with an authenticated server; without one the popup opens
        // with what the module already has.
        if (_stage.Game.GameServer.TavrinServer.IsAuthenticated)
            _social.FriendsModule.RefreshFriends(forceRefresh: false);
        // These four last only as long as the popup is open. Each one added here needs its
        // counterpart in Release, or a closed popup would go on refreshing.
        _social.SyncingChangedEvent += Refresh;
        _social.FriendsModule.StateChangedEvent += Refresh;
        _rewards.CollectableMilestonesChangedEvent += Refresh;
        _social.AvatarsModule.AvatarElementChangedEvent += Refresh;
        TabController.SelectTab(request.TargetTab);
        // Called outright, so that the first filling doesn't depend on SelectTab raising
        // TabChangedEvent.
        Refresh();
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        // A popup can be destroyed without having been closed. After a normal close this is a
        // second release, which does nothing, as removing an absent handler has no effect.
        Release();
        base.OnDestroyed();
    }

    private static TabView<SocialPopupTab> CreateTab(SocialPopupTab tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        // The TabId is what ties this button to its content view, by way of SelectedTabId.
        return button.Object.Add(new TabView<SocialPopupTab> { TabId = tab, Button = button, ClickedAudio = Clip.ToggleClick });
    }

    private void Release()
    {
        // Still null if the popup is destroyed before Initialize, and then nothing was subscribed.
        if (_social == null)
            return;
        _social.SyncingChangedEvent -= Refresh;
        _social.FriendsModule.StateChangedEvent -= Refresh;
        _rewards.CollectableMilestonesChangedEvent -= Refresh;
        _social.AvatarsModule.AvatarElementChangedEvent -= Refresh;
    }

    // Everything at once, and only when the answers have come: half a list would jump under the player's finger.
    private void Refresh()
    {
        // Leaves everything as it stands, the visible view included. A tab picked during a sync
        // thus shows its content only when a later event calls this again.
        if (Content is not { } content || _social.IsSyncing || _social.FriendsModule.State is TavrinFriendsState.Busy)
            return;
        var friends = _social.FriendsModule;
        var isSignedIn = friends.MyUserId != null;
        foreach (var other in Contents)
        {
            other.Object.IsActive = other == content;
            other.Corner?.Object.IsActive = other == content;
        }
        content.Refresh();
        Hint.LocalizedString = Localization.Key(content.Hint);
        // The name is shown only when there is a profile that isn't empty and has a name of at
        // least one letter; otherwise the text for "social_you" takes its place.
        PlayerName.LocalizedString = _social.GetOwnProfileData() is { IsEmpty: false, DisplayName.Length: > 0 } profile
            ? Localization.Literal(profile.DisplayName)
            : Localization.Key("social_you");
        Avatar.Show(_social.AvatarsModule.ActiveAvatarPortrait.PortraitType);
        InboxBadge.SetAmount(friends.AllUnseenIncomingMessages);
        RewardsBadge.SetAmount(_rewards.MilestonesCollectableCount);
        // Comes after the view and badge are drawn: with 3 unseen messages this pass sets the
        // badge to 3, and the next one reads the count anew.
        if (content.Tab is SocialPopupTab.Inbox)
            friends.MarkIncomingMessagesAsSeen();
        // The code and the find button give way to a view's Corner, which uses the same end of the
        // head. The code must also be known.
        CodeButton.Object.IsActive = isSignedIn && content.Corner == null && friends.FriendInviteCode != null;
        // Writing the code again also clears the notice that CopyCode puts on the button.
        CodeButton.Texts[0].LocalizedString = friends.FriendInviteCode is { } code ? Localization.Literal(code) : null;
        FindButton.Object.IsActive = isSignedIn && content.Corner == null;
        SignInButton.Object.IsActive = !isSignedIn;
    }

    private void CopyCode()
    {
        if (_social.FriendsModule.FriendInviteCode is not { } code)
            return;
        Application.Current.Desktop.ClipboardText = code;
        // The notice stays until the next Refresh that isn't held back by a sync.
        CodeButton.Texts[0].LocalizedString = Localization.Key("code_copied");
    }

    private void FindFriends() => _stage.Game.PopupManager.RequestInActiveSequence(new FindFriendPopupRequest());

    private void SelectAvatar() => _stage.Game.PopupManager.RequestInActiveSequence(new SelectAvatarPopupRequest());

    private void SignIn() => new Backend.SocialLoginManager(_stage.Game.GameServer.TavrinServer, _stage.Game.PopupManager).Login();
}
