using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The buttons that filter and sort the buildings in a warehouse. At most one of their two boxes is open.</summary>
public sealed class BuildingWarehousePopupFilterView : Component
{
    private static readonly (BuildingType Type, string Name)[] BuildingTypes =
    [
        (BuildingType.Residential, "shop_residential"), (BuildingType.Commercial, "shop_commercial"),
        (BuildingType.Community, "shop_community"), (BuildingType.Decoration, "shop_decorations"),
        (BuildingType.RareDecoration, "shop_rare_decorations"), (BuildingType.Landmark, "landmarks"),
        (BuildingType.Friend, "friends"),
    ];

    private static readonly (SortingType Type, string Name)[] SortingTypes =
    [
        (SortingType.None, "sort_newest"), (SortingType.BuildingType, "sort_type"), (SortingType.SurfaceType, "sort_surface"),
        (SortingType.Rarity, "sort_rarity"),
    ];

    private readonly QVBButton _sortByButton = Build.IconButton("sort"), _resetButton = Build.IconButton("refresh");
    private IBuildingFilter? _filter;

    public BuildingWarehousePopupFilterView()
    {
        var types = BuildingTypes.Select(type => CreateToggle(type.Type, type.Name)).ToArray();
        var surfaces = EnumExtensions.GetAllBaseValues<SurfaceType>().Select(CreateToggle).ToArray();
        var orders = SortingTypes.Select(type => CreateToggle(type.Type, type.Name)).ToArray();
        Toggles = [.. types, .. surfaces, .. orders];
        FilterBox = new DropDown(Build.Column(Build.Near, Build.Grid(3, Build.Tight, 150, types), Build.Grid(4, Build.Tight, 110, surfaces)));
        SortByBox = new DropDown(Build.Column(Build.Tight, orders).Wide(260));
        _resetButton.SetInteractableStyle(ButtonStyleType.ViewOptions_Reset);
        FilterButton.IsSwitch = _sortByButton.IsSwitch = true;
        FilterButton.Clicked += () => Toggle(FilterBox);
        _sortByButton.Clicked += () => Toggle(SortByBox);
        _resetButton.Clicked += OnResetAllClicked;
        Build.Row(Build.Near, FilterButton, _sortByButton, _resetButton).Object.Add(this);
    }

    /// <summary>Raised when the player opens or closes a box with its button.</summary>
    public event Action? BoxToggled;

    public QVBButton FilterButton { get; } = Build.IconButton("filter");

    public IReadOnlyList<BuildingFilterToggleView> Toggles { get; }

    /// <summary>Opens below the buttons, in front of the list.</summary>
    public DropDown FilterBox { get; }

    public DropDown SortByBox { get; }

    public bool IsOpen => FilterBox.IsOpen || SortByBox.IsOpen;

    /// <summary>Sets the filter that the buttons show and change.</summary>
    public void SetFilter(IBuildingFilter filter)
    {
        StopListening();
        _filter = filter;
        Listen(Refresh, on => filter.FilterChangedEvent += on, on => filter.FilterChangedEvent -= on);
        Close();
    }

    public void Close()
    {
        FilterBox.IsOpen = SortByBox.IsOpen = false;
        Refresh();
    }

    private static BuildingFilterToggleView CreateToggle(BuildingType type, string name) => new(
        name,
        filter => filter.AllowedBuildingTypes.Contains(type),
        filter => filter.FilterableBuildingTypes.Contains(type),
        (filter, isSelected) =>
        {
            if (isSelected)
                filter.RemoveAllowedBuildingType(type);
            else
                filter.AddAllowedBuildingType(type);
        });

    private static BuildingFilterToggleView CreateToggle(SurfaceType type) => new(
        new UIText(Localization.FirstCharToUpper(SurfaceTypeStyleSettingsAssetCollection.GetAsset(type).LocalizedName)),
        filter => filter.AllowedSurfaceTypes.Contains(type),
        filter => filter.FilterableSurfaceTypes.Contains(type),
        (filter, isSelected) =>
        {
            if (isSelected)
                filter.RemoveAllowedSurfaceType(type);
            else
                filter.AddAllowedSurfaceType(type);
        });

    private static BuildingFilterToggleView CreateToggle(SortingType type, string name) => new(
        name, filter => filter.CurrentSortingType == type, _ => true, (filter, _) => filter.SetSortingType(type));

    private static ButtonStyleType GetStyle(
        bool isClear, bool isOpen, ButtonStyleType normal, ButtonStyleType selected, ButtonStyleType changed) =>
        !isClear ? changed : isOpen ? selected : normal;

    private void Toggle(DropDown box)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        var isOpen = box.IsOpen;
        Close();
        box.IsOpen = !isOpen;
        Refresh();
        BoxToggled?.Invoke();
    }

    private void OnResetAllClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _filter?.ResetAll();
    }

    private void Refresh()
    {
        if (_filter is not { } filter)
            return;
        FilterButton.IsInteractable = _sortByButton.IsInteractable = !filter.IsEmpty;
        _resetButton.IsInteractable = !filter.IsClear;
        FilterButton.SetInteractableStyle(GetStyle(
            filter.FilterIsClear, FilterBox.IsOpen, ButtonStyleType.ViewOptions_Filter,
            ButtonStyleType.ViewOptions_Filter_Selected, ButtonStyleType.ViewOptions_Filter_Changed));
        _sortByButton.SetInteractableStyle(GetStyle(
            filter.SortingIsClear, SortByBox.IsOpen, ButtonStyleType.ViewOptions_Sort,
            ButtonStyleType.ViewOptions_Sort_Selected, ButtonStyleType.ViewOptions_Sort_Changed));
        foreach (var toggle in Toggles)
            toggle.Refresh(filter);
    }
}
