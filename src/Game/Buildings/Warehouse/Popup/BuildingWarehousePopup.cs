using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

public enum BuildingWarehouseTab
{
    /// <summary>What was won and never placed.</summary>
    Rewarded = 0,

    /// <summary>What the player has taken off an island.</summary>
    Stored = 1,
}

/// <summary>The buildings that stand nowhere, and how to get them back into the town.</summary>
public sealed class BuildingWarehousePopup : Popup<BuildingWarehousePopupRequest>, IPopupTemplate
{
    private IBuildingWarehouse _mainWarehouse = null!;
    private IBuildingWarehouse? _warehouse;
    private BuildingWarehouseTab _activeTab;

    public required TabController<TabView<BuildingWarehouseTab>, BuildingWarehouseTab> TabController { get; init; }

    public required BuildingWarehousePopupFilterView FilterView { get; init; }

    public required QVBText Places { get; init; }

    public required BuildingWarehousePopupRecyclerLayout RewardedList { get; init; }

    public required BuildingWarehousePopupRecyclerLayout StoredList { get; init; }

    public required Component EmptyRewardedContainer { get; init; }

    public override string AnalyticsScreenName => $"building_warehouse_{_activeTab}";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.BuildingWarehousePopup;

    public static Popup Create()
    {
        TabView<BuildingWarehouseTab>[] tabs =
        [
            CreateTab(BuildingWarehouseTab.Rewarded, "present", "warehouse_rewarded"),
            CreateTab(BuildingWarehouseTab.Stored, "warehouse", "warehouse_stored"),
        ];
        var side = Build.Tabs(tabs);
        var (filter, places) = (BuildingWarehousePopupFilterView.Create(), Build.Body().Quiet());
        var rewarded = BuildingWarehousePopupRecyclerLayout.Create(showsNewBuildings: true);
        var stored = BuildingWarehousePopupRecyclerLayout.Create(showsNewBuildings: false);
        var empty = Build.Column(
            0, Build.Spring(), Build.Empty("present", "warehouse_empty", "warehouse_empty_text"), Build.Spring());
        var popup = new BuildingWarehousePopup
        {
            TabController = side.Object.Add(new TabController<TabView<BuildingWarehouseTab>, BuildingWarehouseTab> { Tabs = tabs }),
            FilterView = filter,
            Places = places,
            RewardedList = rewarded,
            StoredList = stored,
            EmptyRewardedContainer = empty,
        };
        var content = Build.Column(
            Build.Near, Build.Row(Build.Near, places, Build.Spring(), filter), rewarded.Grow(), stored.Grow(), empty.Grow()).High(848);

        // The lists scroll by themselves where the screen is low.
        Placement.Of(content).MinHeight = 0;
        var window = Build.Window("warehouse", Tone.Blue, content, tabs: side, width: Build.Large);
        window.Over(filter.FilterBox, 1, 0, -Build.Edge, 148).Over(filter.SortByBox, 1, 0, -Build.Edge, 148);
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _mainWarehouse = stage.Game.BuildingWarehouseManager;
        foreach (var list in (ReadOnlySpan<BuildingWarehousePopupRecyclerLayout>)[RewardedList, StoredList])
        {
            list.Initialize(stage.Game);
            list.BeginDragEvent += FilterView.Close;
        }
        TabController.Initialize();
        TabController.TabChangedEvent += OnTabChanged;
    }

    /// <summary>Shows the first free place for stored buildings.</summary>
    public BuildingWarehouseItemView? ScrollToAndGetEmptySlot()
    {
        TabController.SelectTab(BuildingWarehouseTab.Stored);
        var slot = StoredList.Elements?.FirstOrDefault(static element => element is { Buildings: null, IsUnlocked: true });
        return slot == null ? null : StoredList.ScrollToElement(slot);
    }

    // The boxes of the filter lie in front.
    public override void OnBackButtonPressed()
    {
        if (FilterView.IsOpen)
            FilterView.Close();
        else
            base.OnBackButtonPressed();
    }

    protected override void OnPopupOpen(BuildingWarehousePopupRequest request)
    {
        _warehouse = request.Warehouse ?? _mainWarehouse;
        RewardedList.SetWarehouse(_warehouse);
        StoredList.SetWarehouse(_warehouse);
        _warehouse.SlotUnlockedEvent += OnSlotUnlocked;
        if (TabController.SelectedTabId is { } tab)
            Show(tab);
        else
            TabController.SelectTab(BuildingWarehouseTab.Rewarded);
    }

    protected override void OnPopupClosed()
    {
        Release();
        foreach (var list in (ReadOnlySpan<BuildingWarehousePopupRecyclerLayout>)[RewardedList, StoredList])
        {
            list.Filter.ConfirmViewed();
            list.Hide();
        }
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private static TabView<BuildingWarehouseTab> CreateTab(BuildingWarehouseTab tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        return button.Object.Add(new TabView<BuildingWarehouseTab>(tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void OnTabChanged(BuildingWarehouseTab tab)
    {
        Show(tab);
        PushScreenView();
    }

    private void Show(BuildingWarehouseTab tab)
    {
        _activeTab = tab;
        var (shown, other) = tab is BuildingWarehouseTab.Stored ? (StoredList, RewardedList) : (RewardedList, StoredList);
        var isEmpty = shown.ShowsNewBuildings && shown.Filter.IsEmpty;
        other.Hide();
        other.Object.IsActive = false;
        shown.Object.IsActive = !isEmpty;
        EmptyRewardedContainer.Object.IsActive = isEmpty;
        FilterView.SetFilter(shown.Filter);
        shown.Show();
        ShowPlaces();
    }

    private void ShowPlaces()
    {
        var taken = _warehouse!.StoredBuildingCount;
        Places.Object.IsActive = _activeTab is BuildingWarehouseTab.Stored;
        Places.LocalizedString = _warehouse.IsUnlimited
            ? Localization.Key("store_here_to_redecorate")
            : Localization.Format(
                Localization.Key("warehouse_places"), Localization.Integer(taken), Localization.Integer(taken + _warehouse.VacantUnlockedSlots));
    }

    private void OnSlotUnlocked(int slot) => ShowPlaces();

    private void Release()
    {
        _warehouse?.SlotUnlockedEvent -= OnSlotUnlocked;
    }
}
