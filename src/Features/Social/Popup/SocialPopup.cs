using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;
using static Harborside.Game.Social.SocialPopupContentView;

namespace Harborside.Game.Social;

/// <summary>
/// The popup for everything that involves other players, with tabs for friends, inbox, leaderboards and friend point rewards.
/// </summary>
public sealed class SocialPopup : Popup<SocialPopupRequest>
{
    private readonly SocialFeaturesManager _social;
    private readonly FriendPointRewardsManager _rewards;
    private readonly TavrinServer _server;
    private readonly TabController<TabView<SocialPopupTab>, SocialPopupTab> _tabController;
    private readonly BadgeView _inboxBadge = Build.Badge();
    private readonly AvatarView _avatar = new(92);
    private readonly QVBText _playerName = Build.Strong(), _hint = Build.Body().Quiet();

    // Shown in place of a tab that needs an account, until the player signs in.
    private readonly Component _signInNotice;
    private readonly QVBText _signInText = Build.Body().Quiet().Middle().Wrapped();
    private readonly QVBButton _signInNow = Build.Button("sign_in");
    private readonly Spinner _signingIn = Build.Spinner();
    private SocialPopupContentView? _shown;

    public SocialPopup(GameStage stage)
    {
        (_social, _rewards) = (stage.Game.SocialFeaturesManager, stage.Game.FriendPointRewardsManager);
        _server = stage.Game.GameServer.TavrinServer;
        Contents =
        [
            new SocialPopupFriendsView(stage), new SocialPopupInboxView(stage), new SocialPopupLeaderboardsContentView(stage),
            new SocialPopupRewardsView(stage),
        ];
        TabView<SocialPopupTab>[] tabs =
        [
            CreateTab(SocialPopupTab.Friends, "friends", "friends"),
            CreateTab(SocialPopupTab.Inbox, "mail", "social_inbox"),
            CreateTab(SocialPopupTab.Rankings, "cup", "rankings"),
            CreateTab(SocialPopupTab.Rewards, "postcard", "social_rewards"),
        ];
        tabs[1].Button.With(_inboxBadge, 0, 0, 21, 13);
        tabs[3].Button.With(RewardsBadge, 0, 0, 21, 13);
        var side = Build.Tabs(tabs);
        _tabController = side.Object.Add(new TabController<TabView<SocialPopupTab>, SocialPopupTab>(tabs));
        _tabController.Initialize();
        _tabController.TabChangedEvent += ShowContent;

        var pencil = Build.RoundButton("pencil", Tone.Blue, 42);
        _signInNow.Clicked += () => stage.Game.SocialLoginManager.Login();
        _avatar.CatchesPointer = true;
        foreach (var button in (Button[])[pencil, _avatar.Object.Add(new Button { TakesFocus = false })])
            button.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new SelectAvatarPopupRequest());
        _avatar.With(pencil, 1, 1, -15, -23);
        _signInNotice = Build.Column(
            0, Build.Spring(),
            Build.Column(Build.Near, Build.Icon("friends", 92), _signInText, _signInNow.Centred(), _signingIn.Centred()), Build.Spring()).Grow();
        var head = Build.Row(
            Build.Near,
            [_avatar, Build.Column(0, _playerName, _hint).Grow(), .. Contents.Select(content => content.Corner)]).High(92);
        var page = Build.Column(Build.Near, [head, .. Contents, _signInNotice]);
        foreach (var content in Contents)
            Hide(content);
        this.In(Build.PopupFrame("friends", Tone.Blue, page, tabs: side, width: Build.Large));
    }

    /// <summary>Raised with the tab whose content is shown now, also when the popup opens.</summary>
    public event Action<SocialPopupTab>? ContentChangedEvent;

    public IReadOnlyList<SocialPopupContentView> Contents { get; }

    public BadgeView RewardsBadge { get; } = Build.Badge();

    public override string AnalyticsScreenName => "social_popup";

    public void ShowContent(SocialPopupTab tab)
    {
        HideContent();
        _shown = Contents.First(content => content.Tab == tab);
        Window!.Header.SetTitle(Localization.Key(_shown!.Title));
        UpdateVisuals();
        ContentChangedEvent?.Invoke(tab);
    }

    public void HideContent()
    {
        if (_shown is not { } former)
            return;
        _shown = null;
        Hide(former);

        // Messages count as seen when the player leaves the inbox.
        if (former.Tab is SocialPopupTab.Inbox)
            _social.FriendsModule.MarkIncomingMessagesAsSeen();
    }

    protected override void OnPopupOpen(SocialPopupRequest request)
    {
        _social.FriendsModule.RefreshFriends(forceRefresh: false);
        Listen<Action>(Refresh, on => _social.SyncingChangedEvent += on, on => _social.SyncingChangedEvent -= on);
        Listen<Action>(Refresh, on => _social.FriendsModule.StateChangedEvent += on, on => _social.FriendsModule.StateChangedEvent -= on);
        Listen<Action<bool>>(_ => Refresh(), on => _rewards.CanCollectMilestoneChangedEvent += on, on => _rewards.CanCollectMilestoneChangedEvent -= on);
        Listen<Action>(Refresh, on => _social.AvatarsModule.AvatarElementChangedEvent += on, on => _social.AvatarsModule.AvatarElementChangedEvent -= on);
        Listen<Action>(Refresh, on => _server.CachedMasterAccountDataChangedEvent += on, on => _server.CachedMasterAccountDataChangedEvent -= on);
        var signIn = _server.API.AuthenticationAPI;
        Listen<Action>(Refresh, on => signIn.AuthenticatingStateChangedEvent += on, on => signIn.AuthenticatingStateChangedEvent -= on);

        // The server may have refused the stored login, which the game then forgets.
        var account = _server.AuthenticationController;
        Listen<Action<TavrinAuthenticationType>>(
            _ => Refresh(), on => account.SocialAuthenticationToggledEvent += on, on => account.SocialAuthenticationToggledEvent -= on);
        if (_tabController.SelectedTabId == request.TargetTab)
            ShowContent(request.TargetTab);
        else
            _tabController.SelectTab(request.TargetTab);
    }

    protected override void OnPopupClosed()
    {
        HideContent();
        base.OnPopupClosed();
    }

    private static TabView<SocialPopupTab> CreateTab(SocialPopupTab tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        return button.Object.Add(new TabView<SocialPopupTab>(tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private static void Hide(SocialPopupContentView content)
    {
        content.Object.IsActive = false;
        content.Corner?.Object.IsActive = false;
    }

    // While requests are running, a list from the server would change several times in a row while the player clicks in it.
    private void Refresh()
    {
        if (_shown is { RequiresInternet: false } || (!_social.IsSyncing && _social.FriendsModule.State is TavrinFriendsState.Ready))
            UpdateVisuals();
    }

    private void UpdateVisuals()
    {
        if (_shown is not { State: var state } content)
            return;
        content.Object.IsActive = state is VisualState.LoggedIn;
        content.Corner?.Object.IsActive = true;
        if (state is VisualState.LoggedIn)
            content.UpdateVisuals();
        _hint.LocalizedString = content.Hint;

        // When the server can be reached again, the game signs in by itself. It wouldn't after a failed attempt of the player.
        (_signInNow.Object.IsActive, _signingIn.Object.IsActive) = (state is VisualState.LoggedOut, state is VisualState.Busy);
        _signInNotice.Object.IsActive = state is not VisualState.LoggedIn;
        _signInText.LocalizedString = Localization.Key(state switch
        {
            VisualState.Busy => "loading",
            VisualState.NoInternet => "account_offline",
            _ => "social_sign_in_text",
        });
        _playerName.LocalizedString = _server.PlayerName;
        _avatar.UpdateVisuals(_social.AvatarsModule.ActiveAvatarPortrait.PortraitType, _social.AvatarsModule.ActiveAvatarBackground.BackgroundType);
        _inboxBadge.SetAmount(_social.FriendsModule.AllUnseenIncomingMessages);
        RewardsBadge.SetAmount(_rewards.MilestonesCollectableCount);
    }
}
