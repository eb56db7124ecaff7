using Harborside.Game.Backend;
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
    private TavrinServer _server = null!;
    private SocialPopupContentView? _shown;

    public required TabController<TabView<SocialPopupTab>, SocialPopupTab> TabController { get; init; }

    public required IReadOnlyList<SocialPopupContentView> Contents { get; init; }

    public required BadgeView InboxBadge { get; init; }

    public required BadgeView RewardsBadge { get; init; }

    public required AvatarView Avatar { get; init; }

    public required QVBText PlayerName { get; init; }

    public required QVBText Hint { get; init; }

    /// <summary>For tabs that show something also without an account.</summary>
    public required QVBButton SignInButton { get; init; }

    /// <summary>Takes the place of a tab that needs an account, as long as there is none.</summary>
    public required Component SignInNotice { get; init; }

    public required QVBText SignInText { get; init; }

    public override string AnalyticsScreenName => "social_popup";

    private SocialPopupContentView? Content => Contents.First(content => content.Tab == TabController.SelectedTabId);

    public static Popup Create()
    {
        var (inboxBadge, rewardsBadge) = (Build.Badge(), Build.Badge());
        TabView<SocialPopupTab>[] tabs =
        [
            CreateTab(SocialPopupTab.Friends, "friends", "friends"),
            CreateTab(SocialPopupTab.Inbox, "mail", "social_inbox"),
            CreateTab(SocialPopupTab.Rankings, "cup", "rankings"),
            CreateTab(SocialPopupTab.Rewards, "postcard", "social_rewards"),
        ];
        tabs[1].Button.With(inboxBadge, 0, 0, 21, 13);
        tabs[3].Button.With(rewardsBadge, 0, 0, 21, 13);
        SocialPopupContentView[] contents =
        [
            SocialPopupFriendsView.Create(), SocialPopupInboxView.Create(), SocialPopupLeaderboardsView.Create(), SocialPopupRewardsView.Create(),
        ];
        var (avatar, name, hint) = (AvatarView.Create(92), Build.Strong(), Build.Body().Quiet());
        var (signIn, signInNow, signInText) = (Build.Button("sign_in"), Build.Button("sign_in"), Build.Body().Quiet().Middle().Wrapped());
        var notice = Build.Column(0, Build.Spring(), Build.Column(Build.Near, Build.Icon("friends", 92), signInText, signInNow.Centred()), Build.Spring()).Grow();
        var pencil = Build.Round("pencil", Tone.Blue, 42);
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
            SignInButton = signIn,
            SignInNotice = notice,
            SignInText = signInText,
        };
        signIn.Clicked += popup.AskToSignIn;
        signInNow.Clicked += () => popup._stage.Game.SocialLoginManager.Login();
        pencil.Clicked += popup.SelectAvatar;
        avatar.With(pencil, 1, 1, -15, -13);
        var head = Build.Row(
            Build.Near,
            [avatar, Build.Column(0, name, hint).Grow(), .. contents.Select(content => content.Corner), signIn.Centred()]).High(92);
        var content = Build.Column(Build.Near, [head, .. contents, notice]).High(780);
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window("friends", Tone.Blue, content, tabs: side, width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        (_rewards, _server) = (stage.Game.Get<FriendPointRewardsManager>(), stage.Game.GameServer.TavrinServer);
        foreach (var content in Contents)
            content.Initialize(stage);
        TabController.Initialize();
        TabController.TabChangedEvent += _ => Refresh();
    }

    protected override void OnPopupOpen(SocialPopupRequest request)
    {
        if (_server.IsAuthenticated)
            _social.FriendsModule.RefreshFriends(forceRefresh: false);
        _social.SyncingChangedEvent += Refresh;
        _social.FriendsModule.StateChangedEvent += Refresh;
        _social.FriendsModule.FriendInviteAcceptedEvent += Welcome;
        _rewards.CollectableMilestonesChangedEvent += Refresh;
        _social.AvatarsModule.AvatarElementChangedEvent += Refresh;
        _server.CachedMasterAccountDataChangedEvent += Refresh;
        TabController.SelectTab(request.TargetTab);
        Refresh();
    }

    protected override void OnPopupClosed()
    {
        Release();
        Show(null);
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private static TabView<SocialPopupTab> CreateTab(SocialPopupTab tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        return button.Object.Add(new TabView<SocialPopupTab>(tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void Release()
    {
        if (_social == null)
            return;
        _social.SyncingChangedEvent -= Refresh;
        _social.FriendsModule.StateChangedEvent -= Refresh;
        _social.FriendsModule.FriendInviteAcceptedEvent -= Welcome;
        _rewards.CollectableMilestonesChangedEvent -= Refresh;
        _social.AvatarsModule.AvatarElementChangedEvent -= Refresh;
        _server.CachedMasterAccountDataChangedEvent -= Refresh;
    }

    // What is known is shown at once. Later it changes only when all answers have come: half a list would jump under the player's finger.
    private void Refresh()
    {
        if (Content is not { } content)
            return;
        var isNew = content != _shown;
        Show(content);
        if (!isNew && (_social.IsSyncing || _social.FriendsModule.State is TavrinFriendsState.Busy))
            return;
        var isOpen = _server.IsAuthenticated || !content.NeedsSignIn;
        content.Object.IsActive = isOpen;
        content.Corner?.Object.IsActive = isOpen;
        if (isOpen)
            content.Refresh();
        SignInButton.Object.IsActive = !_server.IsAuthenticated && isOpen;
        SignInNotice.Object.IsActive = !isOpen;
        SignInText.LocalizedString = Localization.Key(_server.AuthenticationController.HasConnectionFailure ? "account_offline" : "social_sign_in_text");
        PlayerName.LocalizedString = _server.CachedMasterAccountUserData is { DisplayName.Length: > 0 } account
            ? Localization.Literal(account.DisplayName)
            : Localization.Key("social_you");
        Avatar.Show(_social.AvatarsModule.ActiveAvatarPortrait.PortraitType, _social.AvatarsModule.ActiveAvatarBackground.BackgroundType);
        InboxBadge.SetAmount(_social.FriendsModule.AllUnseenIncomingMessages);
        RewardsBadge.SetAmount(_rewards.MilestonesCollectableCount);
    }

    private void Show(SocialPopupContentView? content)
    {
        if (content == _shown)
            return;
        var former = _shown;
        _shown = content;
        foreach (var other in Contents.Where(other => other != content))
        {
            other.Object.IsActive = false;
            other.Corner?.Object.IsActive = false;
        }
        if (content != null)
        {
            Window!.Header.SetTitle(Localization.Key(content.Title));
            Hint.LocalizedString = Localization.Key(content.Hint);
        }

        // What came is new until the player has been there and gone on.
        if (former?.Tab is SocialPopupTab.Inbox)
            _social.FriendsModule.MarkIncomingMessagesAsSeen();
    }

    private void Welcome(Friend friend) => Hint.LocalizedString =
        Localization.Format(Localization.Key("friend_invite_accepted"), Localization.Literal(friend.DisplayName));

    private void SelectAvatar() => _stage.Game.PopupManager.RequestInActiveSequence(new SelectAvatarPopupRequest());

    private void AskToSignIn() => _stage.Game.PopupManager.RequestInActiveSequence(
        new LoginPopupRequest(Localization.Key("social_sign_in_text"), new SocialPopupRequest(Content!.Tab)));
}
