using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The best players, or those around the player.</summary>
public sealed class SocialPopupLeaderboardsView : SocialPopupContentView
{
    private LeaderboardsManager? _leaderboards;
    private Leaderboard? _shown;

    public required TabController<TabView<LeaderboardType>, LeaderboardType> LeaderboardTabController { get; init; }

    public required LeaderboardItemRecyclerLayout Entries { get; init; }

    /// <summary>Takes the place of the list until there is one.</summary>
    public required QVBText Notice { get; init; }

    public override SocialPopupTab Tab => SocialPopupTab.Rankings;

    public override string Title => "rankings";

    public override string Hint => "leaderboard.explanation_label";

    private LeaderboardType SortingType => LeaderboardTabController.SelectedTabId ?? LeaderboardType.Top;

    public static SocialPopupLeaderboardsView Create()
    {
        TabView<LeaderboardType>[] tabs = [CreateTab(LeaderboardType.Top, "leaderboard_top"), CreateTab(LeaderboardType.Around, "leaderboard_around")];
        var choice = Build.Switch(tabs[0].Button, tabs[1].Button).Wide(480);
        var info = Build.Tool("info", size: 60);
        var (entries, notice) = (LeaderboardItemRecyclerLayout.Create(), Build.Heading().Quiet().Middle().Wrapped());
        var view = Build.Column(0, entries.Grow(), notice).Grow().Object.Add(new SocialPopupLeaderboardsView
        {
            Corner = Build.Row(Build.Near, choice, info.Centred()).Centred(),
            LeaderboardTabController = choice.Object.Add(new TabController<TabView<LeaderboardType>, LeaderboardType> { Tabs = tabs }),
            Entries = entries,
            Notice = notice,
        });
        info.Clicked += () => view.Stage.Game.PopupManager.RequestInActiveSequence(new LeaderboardInfoPopupRequest());
        entries.VisitPressedEvent += view.Visit;
        entries.ProfilePressedEvent += view.ShowProfile;
        return view;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        Entries.Social = Social;
        _leaderboards = stage.Game.Get<LeaderboardsManager>();
        _leaderboards.LeaderboardChangedEvent += OnLeaderboardChanged;
        _leaderboards.LeaderboardErrorEvent += OnLeaderboardError;
        LeaderboardTabController.Initialize();
        LeaderboardTabController.SelectTab(LeaderboardType.Top);
        LeaderboardTabController.TabChangedEvent += _ => Refresh();
    }

    public override void Refresh()
    {
        if (_shown?.LeaderboardType != SortingType)
            ShowNotice("loading");
        _leaderboards!.GetLeaderboard(SortingType);
    }

    protected override void OnEnabled() => FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.LeaderboardPopup);

    protected override void OnDisabled()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.LeaderboardPopup);
        Entries.Deinitialize();
        _shown = null;
    }

    protected override void OnDestroyed()
    {
        _leaderboards?.LeaderboardChangedEvent -= OnLeaderboardChanged;
        _leaderboards?.LeaderboardErrorEvent -= OnLeaderboardError;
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
        Notice.Object.IsActive = false;
        Entries.Object.IsActive = true;
        var entries = leaderboard.WithLocalEntry(Stage.Game.Get<LeaderboardScoreSyncer>().GetLocalEntry()).Entries;
        Entries.Initialize([.. entries.Select(entry => new LeaderboardItemElement(entry))]);

        // A list that only learnt something new stays where the player has scrolled it.
        if (leaderboard != _shown)
            Entries.ScrollToEntry(SortingType is LeaderboardType.Around ? Social.MyUserId : null);
        _shown = leaderboard;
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
        Notice.Object.IsActive = true;
        Notice.LocalizedString = Localization.Key(text);
    }
}
