/*
 * Builds the shop window from tabs that it collects by reflection, and shows the content of one
 * tab at a time. Create makes a tab view and a content for each tab, Initialize hands them what
 * they need from the game, and OnPopupOpen hides the tabs that the current place or a feature flag
 * rules out, then brings up the wanted one. Each change of tab ends in Show, which sets
 * _activeContent; the sale timer, the filter, the scrolling and the analytics name all depend on
 * that field. A routine refreshes the tabs' marks and the timer once a second.
 */
using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Shop.ShopMenuTabs;

namespace Harborside.Game.Shop;

/// <summary>Everything that the player can buy, on a tab for each kind. It opens where it was left.</summary>
public sealed class ShopPopup : Popup<ShopPopupRequest>, IPopupTemplate
{
    private const float FilterTextWidth = 190, BarsAbove = 126;

    private static readonly ShopMenuTabs[] DisableOnWorldMapTabs = [Residential, Commercial, Community, Decorations, RareDecorations];

    private static readonly ILocalizedString OnlyShow = Localization.Format(
        Localization.Key("only_show_x_for_this_y"), Localization.Key("buildings"), Localization.Key("island"));

    private FeatureFlagProperties _featureFlagProperties = null!;
    private ShopProperties _shopProperties = null!;
    private IslandsManager _islandsManager = null!;
    private XPLevel _xpLevel = null!;
    /// <summary>
    /// Null from closing until Show runs again, so its readers have to allow for that.
    /// </summary>
    private ShopPopupContentBase? _activeContent;

    public required TabController<ShopPopupTabView, ShopMenuTabs> TabController { get; init; }

    public required IReadOnlyList<ShopPopupContentBase> Contents { get; init; }

    public required LevelBarView LevelBar { get; init; }

    public required IReadOnlyList<CurrencyBarView> CurrencyBars { get; init; }

    public required CraneBarView CraneBar { get; init; }

    public required SaleTimer SaleTimer { get; init; }

    /// <summary>Leaves only what the island has ground for.</summary>
    public required OnOffButton FilterToggle { get; init; }

    public required Component FilterContentRoot { get; init; }

    /// <summary>
    /// Lives as long as this popup object does; Gold is the tab for a first opening that asks for
    /// none.
    /// </summary>
    public ShopMenuTabs LastOpenedTab { get; private set; } = Gold;

    public override string AnalyticsScreenName => _activeContent == null ? "" : $"shop_{_activeContent.AnalyticsName}";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.ShopPopup;

    /// <summary>
    /// False on the world map too, where CurrentIsland is null, so callers that need ground to
    /// build on check for null as well.
    /// </summary>
    private bool IsOnEventIsland => _islandsManager.CurrentIsland is TownIsland and not Island;

    public static Popup Create()
    {
        // Each class found must have a public static Tabs property: GetProperty sees only public
        // ones by default, and GetValue(null) reads without an instance. Sorting by the enum's
        // value fixes the order on screen, whatever order the classes are found in.
        ShopTab[] shopTabs = [.. FoundClasses.With(typeof(IShopTabs))
            .SelectMany(type => (IEnumerable<ShopTab>)type.GetProperty(nameof(IShopTabs.Tabs))!.GetValue(null)!)
            .OrderBy(tab => tab.Tab)];
        ShopPopupTabView[] tabs = [.. shopTabs.Select(tab => ShopPopupTabView.Create(tab.Tab, tab.Icon, tab.Name))];
        // Made from the same sorted array as the tab views, so that equal positions belong
        // together. FollowNews pairs the two lists by position and would mark the wrong tabs if
        // one were ordered differently.
        ShopPopupContentBase[] contents = [.. shopTabs.Select(tab => tab.CreateContent())];
        // The order counts: the currency animation targets below take cash from position 0 and
        // gold from position 1.
        CurrencyBarView[] bars =
            [CurrencyBarView.Create(CurrencyType.Cash, "cash", 224), CurrencyBarView.Create(CurrencyType.Gold, "gold", 168)];
        var (level, cranes) = (LevelBarView.Create(celebratesLevels: false), CraneBarView.Create(160));
        var side = Build.Tabs(tabs);
        var (filter, onlyShow) = (Build.Toggle(), Build.Small(new UIText(OnlyShow)).AtEnd().Wrapped().Wide(FilterTextWidth));
        var (filterRoot, saleTimer) = (Build.Row(Build.Tight, onlyShow, filter), SaleTimer.Create());
        var popup = new ShopPopup
        {
            TabController = side.Object.Add(new TabController<ShopPopupTabView, ShopMenuTabs> { Tabs = tabs }),
            Contents = contents,
            LevelBar = level,
            CurrencyBars = bars,
            CraneBar = cranes,
            SaleTimer = saleTimer,
            FilterToggle = filter,
            FilterContentRoot = filterRoot,
        };
        filter.Clicked += popup.OnFilterToggleClicked;
        var content = Build.Column(0, contents).High(730);

        // The lists scroll by themselves where the window is low.
        Placement.Of(content).MinHeight = 0;

        // The filter stands between the ribbon and the red button.
        var window = Build.Window(default, Tone.Blue, content, tabs: side, width: Build.Full).Over(filterRoot, 1, 0, -48, 6).Over(saleTimer, 0, 0, 40, 18);
        popup.In(window).Over(Build.Row(Build.Edge, [level, .. bars, cranes]), 0, 0, Build.Far, 24);
        popup.Object.Get<WindowPlace>()!.Above = BarsAbove;
        popup.Object.Add(new CurrencyAnimatorTargetFinder
        {
            Priority = 1,
            CurrencyTargets =
            {
                [CurrencyType.Cash] = bars[0].CurrencyAnimationTarget,
                [CurrencyType.Gold] = bars[1].CurrencyAnimationTarget,
                [CurrencyType.Crane] = cranes.CurrencyAnimationTarget,
            },
        });
        return popup;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        var game = stage.Game;
        (_featureFlagProperties, _shopProperties) = (game.Properties.FeatureFlagProperties, game.Properties.ShopProperties);
        (_islandsManager, _xpLevel) = (game.IslandsManager, game.XPLevel);
        LevelBar.Initialize(stage);
        CraneBar.Initialize(game.CraneManager);
        foreach (var bar in CurrencyBars)
        {
            bar.Initialize(game.Balance);
            // A bar's plus button leads to the tab that sells its currency, by way of
            // TabController, so OnTabChanged handles it like a click on the tab.
            bar.PlusButton.Clicked += () => TabController.SelectTab(bar.CurrencyType.ToShopMenuTab());
        }
        foreach (var tab in TabController.Tabs)
            tab.Initialize(game.BuildingsManager);
        foreach (var content in Contents)
            content.Initialize(game, Window!.Header);
        TabController.Initialize();
        // Subscribed after TabController.Initialize, so a tab selected during that call doesn't
        // reach Show.
        TabController.TabChangedEvent += OnTabChanged;
    }

    protected override void OnPopupOpen(ShopPopupRequest request)
    {
        var tab = request.Tab ?? LastOpenedTab;

        // Nobody can build these on the map or on an event's island. Whoever looks for them there goes back to where he came from.
        if (DisableOnWorldMapTabs.Contains(tab) && (_islandsManager.CurrentIsland == null || IsOnEventIsland))
            _islandsManager.OpenIsland(_islandsManager.LastOpenedIsland);
        // Worked out after the possible return to an island above, so that the tabs are judged by
        // where the player is now.
        var canBuild = _islandsManager.CurrentIsland != null && !IsOnEventIsland;
        foreach (var buildings in DisableOnWorldMapTabs)
            TabController.ToggleVisibility(buildings, canBuild);
        // Has to follow the loop, which has just set this tab by canBuild alone; here the feature
        // flag gets its say too.
        TabController.ToggleVisibility(RareDecorations, canBuild && _featureFlagProperties.RareDecorationsEnabled);
        TabController.ToggleVisibility(Cash, !IsOnEventIsland);
        TabController.ToggleVisibility(Chests, !IsOnEventIsland);
        TabController.ToggleVisibility(BuildingPacks, _featureFlagProperties.BuildingPackShopTabEnabled);
        // Cleared before the tab is shown, because Show applies the filter again when it finds the
        // toggle on.
        FilterToggle.IsOn = false;
        // Closing hid the content and cleared _activeContent but left the tab selected. Reopening
        // on that tab is no change of tab to rely on for an event, so Show is called directly; any
        // other tab goes through SelectTab and OnTabChanged.
        if (TabController.SelectedTabId == tab)
            Show(tab);
        else
            TabController.SelectTab(tab);
        StartRoutine(FollowNews());
        if (request.BuildingProperties != null)
            (_activeContent as ShopPopupBuildingContent)?.Items.ScrollToBuilding(request.BuildingProperties);
    }

    protected override void OnPopupClosed()
    {
        _activeContent?.SetVisible(false);
        _activeContent = null;
        base.OnPopupClosed();
    }

    // Sales begin and end, and chests become ready, while the player looks around.
    private IEnumerator FollowNews()
    {
        while (true)
        {
            foreach (var (view, content) in TabController.Tabs.Zip(Contents))
                view.Show(content);
            // Acts only when the timer's visibility and the presence of a sale disagree, so a
            // running timer isn't started anew each second. A sale that begins on the open tab
            // brings the timer up at the next pass, and one that ends takes it away.
            if (SaleTimer.Object.IsActive != (_activeContent?.SaleEnd != null))
                SaleTimer.Show(_activeContent?.SaleEnd);
            yield return new WaitRealSeconds(1);
        }
    }

    /// <summary>
    /// Reports a screen view as well, after Show, because AnalyticsScreenName is read from the
    /// content that Show has just made active.
    /// </summary>
    private void OnTabChanged(ShopMenuTabs tab)
    {
        Show(tab);
        PushScreenView();
    }

    private void Show(ShopMenuTabs tab)
    {
        LastOpenedTab = tab;
        _activeContent = null;
        foreach (var content in Contents)
        {
            content.SetVisible(content.Tab == tab);
            if (content.Tab == tab)
                _activeContent = content;
        }
        SaleTimer.Show(_activeContent?.SaleEnd);
        // The "or" joins patterns, so the whole list of tabs is one condition beside the feature
        // flag and the level. RareDecorations isn't in it and gets no filter, though it is a
        // building tab elsewhere here.
        FilterContentRoot.Object.IsActive = _featureFlagProperties.ShopPopupFilterToggleEnabled
            && _xpLevel.Level >= _shopProperties.SurfaceFilterUnlockLevel
            && tab is Residential or Commercial or Community or Decorations;
        // The toggle keeps its state when the player changes tabs, so the newly shown content must
        // be given the filter too.
        if (FilterContentRoot.Object.IsActive && FilterToggle.IsOn)
            OnFilterToggleClicked();
    }

    /// <summary>
    /// Doesn't flip the toggle but passes on its present state, which is why Show can call it as
    /// well. An off toggle passes null for the island, and a tab without buildings ignores the
    /// call.
    /// </summary>
    private void OnFilterToggleClicked() =>
        (_activeContent as ShopPopupBuildingContent)?.FilterForThisIsland(FilterToggle.IsOn ? _islandsManager.CurrentIsland : null);
}
