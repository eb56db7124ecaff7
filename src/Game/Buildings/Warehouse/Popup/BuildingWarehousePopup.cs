using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

public enum BuildingWarehouseTab
{
    /// <summary>Buildings that the player has received but never placed.</summary>
    Rewarded = 0,

    /// <summary>Buildings that the player has removed from an island.</summary>
    Stored = 1,
}

/// <summary>Shows the buildings in a warehouse, and lets the player place them.</summary>
public sealed class BuildingWarehousePopup : Popup<BuildingWarehousePopupRequest>
{
    private readonly IBuildingWarehouse _mainWarehouse;
    private readonly BuildingWarehousePopupRecyclerLayout _rewardedList;
    private readonly Component _emptyRewardedContainer;
    private readonly Dictionary<Type, BuildingWarehouseTab> _lastTabs = [];
    private BuildingWarehouseTab _activeTab;

    public BuildingWarehousePopup(GameStage stage)
    {
        _mainWarehouse = stage.Game.BuildingWarehouseManager;
        _rewardedList = BuildingWarehousePopupRecyclerLayout.Create(stage.Game, showsNewBuildings: true);
        StoredList = BuildingWarehousePopupRecyclerLayout.Create(stage.Game, showsNewBuildings: false);
        foreach (var list in (ReadOnlySpan<BuildingWarehousePopupRecyclerLayout>)[_rewardedList, StoredList])
        {
            list.BeginDragEvent += FilterView.Close;
            FilterView.BoxToggled += list.StopMoving;
        }

        var chests = Build.Button(new UIText(Localization.Format(Localization.Key("goto_x"), Localization.Key("chests"))), Tone.Blue);
        chests.Clicked += () =>
        {
            stage.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
            ClosePopup();
        };
        _emptyRewardedContainer = Build.Column(
            0, Build.Spring(), Build.Empty("present", "warehouse_empty", "warehouse_empty_text", chests), Build.Spring());

        TabView<BuildingWarehouseTab>[] tabs =
        [
            CreateTab(BuildingWarehouseTab.Rewarded, "present", "warehouse_rewarded"),
            CreateTab(BuildingWarehouseTab.Stored, "warehouse", "warehouse_stored"),
        ];
        var side = Build.Tabs(tabs);
        TabController = side.Object.Add(new TabController<TabView<BuildingWarehouseTab>, BuildingWarehouseTab>(tabs));
        TabController.Initialize();
        TabController.TabChangedEvent += OnTabChanged;

        var content = Build.Column(
            Build.Near, Build.Row(Build.Near, SlotsText, Build.Spring(), FilterView), _rewardedList.Grow(), StoredList.Grow(),
            _emptyRewardedContainer.Grow());
        var window = Build.PopupFrame("warehouse", Tone.Blue, content, tabs: side, width: Build.Large);
        window.Over(FilterView.FilterBox, 1, 0, -Build.Edge, 148).Over(FilterView.SortByBox, 1, 0, -Build.Edge, 148);
        this.In(window);
    }

    public TabController<TabView<BuildingWarehouseTab>, BuildingWarehouseTab> TabController { get; }

    public BuildingWarehousePopupFilterView FilterView { get; } = new();

    public QVBText SlotsText { get; } = Build.Body().Quiet();

    public BuildingWarehousePopupRecyclerLayout StoredList { get; }

    public override string AnalyticsScreenName => Request?.AnalyticsScreenName ?? $"building_warehouse_{_activeTab}";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.BuildingWarehousePopup;

    // Only the warehouse of the main islands explains its buildings, and reports each tab as a screen of its own.
    private bool HasTabScreens => Request?.AnalyticsScreenName == null;

    private IBuildingWarehouse Warehouse => Request?.Warehouse ?? _mainWarehouse;

    /// <summary>Scrolls to the slot that the player can buy, or to the last slot if none is for sale.</summary>
    public BuildingWarehouseItemView? ScrollToAndGetEmptySlot()
    {
        TabController.SelectTab(BuildingWarehouseTab.Stored);
        return StoredList.ScrollToElement(int.MaxValue);
    }

    // Closes the filter boxes first, because they are in front.
    public override void OnBackButtonPressed()
    {
        if (FilterView.IsOpen)
            FilterView.Close();
        else
            base.OnBackButtonPressed();
    }

    protected override void OnPopupOpen(BuildingWarehousePopupRequest request)
    {
        var warehouse = Warehouse;
        _rewardedList.SetWarehouse(warehouse, HasTabScreens);
        StoredList.SetWarehouse(warehouse, HasTabScreens);
        _rewardedList.Filter!.ResetAll();
        StoredList.Filter!.ResetAll();
        Listen<Action<int>>(_ => ShowPlaces(), on => warehouse.SlotUnlockedEvent += on, on => warehouse.SlotUnlockedEvent -= on);

        // Each kind of warehouse opens again with its last tab.
        var tab = _lastTabs.GetValueOrDefault(request.GetType());
        if (TabController.SelectedTabId == tab)
            Show(tab);
        else
            TabController.SelectTab(tab);
    }

    protected override void OnPopupClosed()
    {
        foreach (var list in (ReadOnlySpan<BuildingWarehousePopupRecyclerLayout>)[_rewardedList, StoredList])
        {
            list.Filter?.ConfirmViewed();
            list.Hide();
        }
        base.OnPopupClosed();

        // An open box would still be visible for a moment when the popup opens again.
        FilterView.Close();
    }

    private static TabView<BuildingWarehouseTab> CreateTab(BuildingWarehouseTab tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        return button.Object.Add(new TabView<BuildingWarehouseTab>(tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void OnTabChanged(BuildingWarehouseTab tab)
    {
        Show(tab);
        if (HasTabScreens)
            PushScreenView();
    }

    private void Show(BuildingWarehouseTab tab)
    {
        _activeTab = _lastTabs[Request!.GetType()] = tab;
        var (shown, other) = tab is BuildingWarehouseTab.Stored ? (StoredList, _rewardedList) : (_rewardedList, StoredList);
        var isEmpty = shown is { ShowsNewBuildings: true, Filter.IsEmpty: true };
        other.Hide();
        other.Object.IsActive = false;
        shown.Object.IsActive = !isEmpty;
        _emptyRewardedContainer.Object.IsActive = isEmpty;
        FilterView.SetFilter(shown.Filter!);
        shown.Show();
        ShowPlaces();
    }

    private void ShowPlaces()
    {
        var taken = Warehouse.StoredBuildingCount;
        SlotsText.Object.IsActive = _activeTab is BuildingWarehouseTab.Stored;
        SlotsText.LocalizedString = Warehouse.IsUnlimited
            ? Localization.Key("store_here_to_redecorate")
            : Localization.Format(
                Localization.Key("warehouse_places"), Localization.Integer(taken), Localization.Integer(taken + Warehouse.VacantUnlockedSlots));
    }
}
