using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Economy.ShopMenuTabs;

namespace Harborside.Game.Shop;

/// <summary>The shop, with a tab for each type of goods. It opens at the tab that the player has used last.</summary>
public sealed class ShopPopup : Popup<ShopPopupRequest>
{
    private const float FilterTextWidth = 190, BarsAbove = 126;

    private static readonly ShopMenuTabs[] DisableOnWorldMapTabs = [Residential, Commercial, Community, Decorations, RareDecorations];

    private static readonly ILocalizedString OnlyShow = Localization.Format(
        Localization.Key("only_show_x_for_this_y"), Localization.Key("buildings"), Localization.Key("island"));

    private readonly Game _game;
    private readonly IslandsManager _islandsManager;
    private readonly BuildingPackManager _packs;
    private readonly KeyBars _keyBars;
    private readonly Component _bars;
    private ShopPopupContentBase? _activeContent;

    public ShopPopup(GameStage stage)
    {
        _game = stage.Game;
        _islandsManager = stage.Game.IslandsManager;
        _packs = stage.Game.BuildingPackManager;
        _keyBars = new KeyBars(_game.Balance, CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey);
        CurrencyBars =
            [new CurrencyBarView(_game.Balance, CurrencyType.Cash, 224), new CurrencyBarView(_game.Balance, CurrencyType.Gold, 168)];
        CraneBar = new CraneBarView(_game.CraneManager, 160);
        ShopTab[] shopTabs = [.. TypeDiscovery.FindTypes(typeof(IShopTabs))
            .SelectMany(type => (IEnumerable<ShopTab>)type.GetProperty(nameof(IShopTabs.Tabs))!.GetValue(null)!)
            .OrderBy(tab => !IsForBuilding(tab.Tab)).ThenBy(tab => IsForBuilding(tab.Tab) ? tab.Tab : ~tab.Tab)];
        Contents = [.. shopTabs.Select(tab => tab.CreateContent(_game))];
        ShopPopupTabView[] tabs = [.. shopTabs.Select(tab => new ShopPopupTabView(tab, _game.BuildingsManager))];
        var side = Build.Tabs(tabs);
        TabController = side.Object.Add(new TabController<ShopPopupTabView, ShopMenuTabs>(tabs));
        TabController.Initialize();
        TabController.TabChangedEvent += OnTabChanged;

        SurfaceFilterTutorialMask = Build.Row(Build.Tight, Build.Small(new UIText(OnlyShow)).AtEnd().Wrapped().Wide(FilterTextWidth), FilterToggle);
        FilterToggle.Clicked += OnFilterToggleClicked;
        var content = Build.Column(0, [.. Contents]).HighAtMost(730);

        // The filter is between the title and the close button.
        var window = Build.PopupFrame(default, Tone.Blue, content, tabs: side, width: Build.Full).Over(SurfaceFilterTutorialMask, 1, 0, -62, 6);
        Header = new ShopPopupHeader(window.Header);
        _bars = CreateBars(stage);
        this.In(window).Over(_bars, 0, 0, Build.Far, 24);
        Object.Get<PopupPlacement>()!.Above = BarsAbove;
    }

    /// <summary>Raised when the player sees another tab, also when the shop opens.</summary>
    public event Action<ShopMenuTabs>? TabChangedEvent;

    public ShopPopupHeader Header { get; }

    public TabController<ShopPopupTabView, ShopMenuTabs> TabController { get; }

    public IReadOnlyList<ShopPopupContentBase> Contents { get; }

    public IReadOnlyList<CurrencyBarView> CurrencyBars { get; }

    public CraneBarView CraneBar { get; }

    /// <summary>Hides buildings for which the current island has no surface.</summary>
    public AnimatedToggle FilterToggle { get; } = Build.Toggle();

    public Component SurfaceFilterTutorialMask { get; }

    /// <summary>The first of the tabs with buildings, to which a tutorial can point if any of them will do.</summary>
    public Component BuildingTabTutorialMask => GetTutorialTabTarget(Residential);

    public ShopMenuTabs LastOpenedTab { get; private set; } = Gold;

    public override string AnalyticsScreenName => _activeContent == null ? "" : $"shop_{_activeContent.AnalyticsName}";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.ShopPopup;

    /// <summary>Whether the player can hide buildings for which the island has no surface.</summary>
    public bool HasReachedMinimumLevelForFilter => _game.XPLevel.Level >= _game.Properties.ShopProperties.SurfaceFilterUnlockLevel;

    private bool IsOnEventIsland => _islandsManager.CurrentIsland is TownIsland and not Island;

    /// <summary>Returns the content of a tab.</summary>
    public T? GetShopContent<T>(ShopMenuTabs tab)
        where T : ShopPopupContentBase
    {
        if (Contents.FirstOrDefault(content => content.Tab == tab) is { } found)
            return (T)found;
        Log.Error($"Invalid {nameof(ShopMenuTabs)}: {tab}");
        return null;
    }

    /// <summary>Returns the tab to which a tutorial points.</summary>
    public Component GetTutorialTabTarget(ShopMenuTabs tab) => TabController.GetTab(tab)!;

    /// <summary>Hides the level, the currencies and the cranes until the shop is opened again.</summary>
    public void HideCurrencyBars() => _bars.Object.IsActive = false;

    protected override void OnPopupOpen(ShopPopupRequest request)
    {
        _bars.Object.IsActive = true;
        var (tab, flags) = (request.Tab ?? LastOpenedTab, _game.Properties.FeatureFlagProperties);

        // Buildings can only be bought where they can be placed.
        if (IsForBuilding(tab) && _islandsManager.CurrentIsland is not Island)
            _islandsManager.OpenIsland(_islandsManager.LastOpenedIsland);
        var canBuild = _islandsManager.CurrentIsland is Island;
        foreach (var buildings in DisableOnWorldMapTabs)
            TabController.ToggleVisibility(buildings, canBuild);
        TabController.ToggleVisibility(RareDecorations, canBuild && flags.RareDecorationsEnabled);
        TabController.ToggleVisibility(Cash, !IsOnEventIsland);
        TabController.ToggleVisibility(Chests, !IsOnEventIsland);
        Listen(ShowOrHidePacks, on => _packs.AvailableBuildingPacksChangedEvent += on, on => _packs.AvailableBuildingPacksChangedEvent -= on);
        ShowOrHidePacks();
        FilterToggle.ToggleInstant(false);
        if (TabController.SelectedTabId == tab)
            Show(tab);
        else
            TabController.SelectTab(tab);
        StartRoutine(UpdateTabs());
        if (request.BuildingProperties != null)
            (_activeContent as ShopPopupBuildingContent)?.ScrollToBuilding(request.BuildingProperties);
    }

    protected override void OnPopupClosed()
    {
        _activeContent?.SetVisible(false);
        _activeContent = null;
        base.OnPopupClosed();
    }

    private void ShowOrHidePacks() => TabController.ToggleVisibility(
        BuildingPacks, _game.Properties.FeatureFlagProperties.BuildingPackShopTabEnabled && _packs.AvailableBuildingPacks.Count > 0);

    private static bool IsForBuilding(ShopMenuTabs tab) => DisableOnWorldMapTabs.Contains(tab);

    private Component CreateBars(GameStage stage)
    {
        var targets = new CurrencyAnimatorTargetFinder { Priority = 1, CurrencyTargets = { [CurrencyType.Crane] = CraneBar.CurrencyAnimationTarget } };
        foreach (var bar in CurrencyBars)
        {
            bar.PlusButton.Clicked += () => TabController.SelectTab(bar.CurrencyType.ToShopMenuTab());
            targets.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        }
        var bars = Build.Row(Build.Edge, [LevelExtraXPEventView.CreateBar(stage, targets), .. CurrencyBars, CraneBar, _keyBars]);
        bars.Object.Add(targets);
        return bars;
    }

    // Sales can begin or end, and chests can become ready, while the shop is open.
    private IEnumerator UpdateTabs()
    {
        while (true)
        {
            foreach (var (view, content) in TabController.Tabs.Zip(Contents))
                view.Show(content);
            if (Header.SaleEnd != _activeContent?.Sale?.EndDateTime)
            {
                Header.SetSale(_activeContent?.Sale?.EndDateTime);
                _activeContent?.Refresh();
            }
            yield return new WaitRealSeconds(1);
        }
    }

    private void OnTabChanged(ShopMenuTabs tab)
    {
        Show(tab);
        PushScreenView();
    }

    private void Show(ShopMenuTabs tab)
    {
        LastOpenedTab = tab;
        _activeContent = Contents.First(content => content.Tab == tab);
        foreach (var content in Contents)
        {
            if (content != _activeContent)
                content.SetVisible(false);
        }
        if (_activeContent != null)
        {
            _activeContent.SetVisible(true);
            Window!.Header.SetTitle(Localization.Key(_activeContent.TitleKey));
        }
        Header.SetSale(_activeContent?.Sale?.EndDateTime);
        _keyBars.Object.IsActive = tab is Chests;
        CraneBar.Object.IsActive = tab is not Chests;
        SurfaceFilterTutorialMask.Object.IsActive = _game.Properties.FeatureFlagProperties.ShopPopupFilterToggleEnabled
            && HasReachedMinimumLevelForFilter && tab is Residential or Commercial or Community or Decorations;
        if (SurfaceFilterTutorialMask.Object.IsActive && FilterToggle.IsOn)
            OnFilterToggleClicked();
        TabChangedEvent?.Invoke(tab);
    }

    private void OnFilterToggleClicked() =>
        (_activeContent as ShopPopupBuildingContent)?.FilterForThisIsland(FilterToggle.IsOn ? _islandsManager.CurrentIsland : null);
}
