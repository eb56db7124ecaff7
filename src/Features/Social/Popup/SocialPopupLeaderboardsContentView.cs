using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Social;

/// <summary>The tab with the leaderboards: the best players, or those around the player.</summary>
public sealed class SocialPopupLeaderboardsContentView : SocialPopupContentView
{
    // Fixed, so that the popup doesn't grow when the leaderboard has loaded.
    private const float Height = 672;

    private readonly LeaderboardsManager _leaderboards;

    // Shown in place of the list while it is loading, or if that has failed.
    private readonly QVBText _notice = Build.Heading().Quiet().Middle().Wrapped();
    private LeaderboardType? _shown;
    private string _screenName = "";
    private Vector2 _initialPosition;

    public SocialPopupLeaderboardsContentView(GameStage stage)
        : base(stage)
    {
        _leaderboards = stage.Game.LeaderboardsManager;
        Entries = LeaderboardItemRecyclerLayout.Create(Social, Visit, ShowProfile);
        TabView<LeaderboardType>[] tabs = [CreateTab(LeaderboardType.Top, "leaderboard_top"), CreateTab(LeaderboardType.Around, "leaderboard_around")];
        var choice = Build.Switch(tabs[0].Button, tabs[1].Button).Wide(480);
        LeaderboardTabController = choice.Object.Add(new TabController<TabView<LeaderboardType>, LeaderboardType>(tabs));
        LeaderboardTabController.Initialize();
        LeaderboardTabController.SelectTab(LeaderboardType.Top);
        LeaderboardTabController.TabChangedEvent += _ =>
        {
            if (!IsLive)
                return;
            PushScreenView();
            UpdateVisuals();
        };
        var info = Build.IconButton("info", size: 60);
        info.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new LeaderboardInfoPopupRequest());
        Corner = Build.Row(Build.Near, choice, info.Centred()).Centred();
        Listen(OnLeaderboardChanged, on => _leaderboards.LeaderboardChangedEvent += on, on => _leaderboards.LeaderboardChangedEvent -= on);
        Listen(OnLeaderboardError, on => _leaderboards.LeaderboardErrorEvent += on, on => _leaderboards.LeaderboardErrorEvent -= on);
        Build.Column(0, Entries.Grow(), _notice).HighAtMost(Height).Grow().Object.Add(this);
    }

    public TabController<TabView<LeaderboardType>, LeaderboardType> LeaderboardTabController { get; }

    public LeaderboardItemRecyclerLayout Entries { get; }

    public override SocialPopupTab Tab => SocialPopupTab.Rankings;

    public override string Title => "rankings";

    public override ILocalizedString Hint { get; } = Localization.Key("leaderboard.explanation_label");

    public override Component Corner { get; }

    private LeaderboardType SortingType => LeaderboardTabController.SelectedTabId ?? LeaderboardType.Top;

    public override void UpdateVisuals()
    {
        if (_shown != SortingType)
            ShowNotice("loading");
        _leaderboards.GetLeaderboard(SortingType);
    }

    protected override void OnEnabled()
    {
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.LeaderboardPopup);
        PushScreenView();
    }

    protected override void OnDisabled()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.LeaderboardPopup);
        ScreenView.PopScreenView(_screenName);
        Entries.Deinitialize();
        _shown = null;
    }

    // Each leaderboard is a screen of its own in analytics.
    private void PushScreenView()
    {
        var former = _screenName;
        _screenName = SortingType is LeaderboardType.Top ? "leaderboards_top" : "leaderboards_around_me";
        ScreenView.UpdateScreenView(former, _screenName);
    }

    private static TabView<LeaderboardType> CreateTab(LeaderboardType type, string name)
    {
        var button = Build.Segment(name);
        return button.Object.Add(new TabView<LeaderboardType>(type, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void OnLeaderboardChanged(Leaderboard leaderboard)
    {
        if (!IsLive || leaderboard.LeaderboardType != SortingType)
            return;
        _notice.Object.IsActive = false;
        Entries.Object.IsActive = true;
        var hasScrolled = Entries.Position != _initialPosition;
        var shown = leaderboard.WithLocalEntry(Stage.Game.LeaderboardScoreSyncer.GetLocalEntry());
        Social.LeaderboardModule.OnLeaderboardShown(shown);
        Entries.Initialize([.. shown.Entries.Select(entry => new LeaderboardItemElement(entry))]);

        // The cached leaderboard is shown first, and replaced when the response arrives. Then the player's rank may have changed, so the
        // list scrolls to it again, unless the player has scrolled in the meantime.
        if (SortingType == _shown && hasScrolled)
            return;
        Entries.ScrollToEntry(SortingType is LeaderboardType.Around ? Social.MyUserId : null);
        (_shown, _initialPosition) = (SortingType, Entries.Position);
    }

    private void OnLeaderboardError(LeaderboardType type)
    {
        if (IsLive && type == SortingType)
            ShowNotice("ACCOUNT_ERROR");
    }

    private void ShowNotice(string text)
    {
        _shown = null;
        Entries.Deinitialize();
        Entries.Object.IsActive = false;
        _notice.Object.IsActive = true;
        _notice.LocalizedString = Localization.Key(text);
    }
}
