using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The buildings in one tab of the warehouse. Stored buildings are followed by free slots and by a slot that is for sale.
/// </summary>
public sealed class BuildingWarehousePopupRecyclerLayout : RecyclerScrollRect<BuildingWarehouseItemView, BuildingWarehouseItemElement>
{
    private IBuildingWarehouse? _warehouse;
    private bool _hasInfo;

    private BuildingWarehousePopupRecyclerLayout(bool showsNewBuildings) => ShowsNewBuildings = showsNewBuildings;

    public event Action? BeginDragEvent;

    /// <summary>Whether the list shows the buildings that the player has received but never placed.</summary>
    public bool ShowsNewBuildings { get; }

    /// <summary>Null before a warehouse is set.</summary>
    public IBuildingFilter? Filter { get; private set; }

    public static BuildingWarehousePopupRecyclerLayout Create(Game game, bool showsNewBuildings) =>
        Build.Scrolled(new BuildingWarehousePopupRecyclerLayout(showsNewBuildings)
        {
            Template = new(() => new BuildingWarehouseItemView(game, showsNewBuildings)),
            Layout = new RecyclerLayout
            {
                Columns = 5,
                Spacing = new Vector2(Build.Near),
                ContentAlignment = TextAnchor.UpperCenter,
                ForceExpand = true,
            },
        });

    /// <summary>Called whenever the player opens a warehouse.</summary>
    public void SetWarehouse(IBuildingWarehouse warehouse, bool hasInfo)
    {
        _warehouse = warehouse;
        _hasInfo = hasInfo;
        Filter = warehouse.CreateFilter(ShowsNewBuildings);
    }

    public void Show()
    {
        Hide();
        var (filter, warehouse) = (Filter!, _warehouse!);
        Listen(Refresh, on => filter.FilterChangedEvent += on, on => filter.FilterChangedEvent -= on);
        Listen<Action<int>>(_ => Refresh(), on => warehouse.SlotUnlockedEvent += on, on => warehouse.SlotUnlockedEvent -= on);
        Refresh();
        ScrollToElement(0);
    }

    public void Hide()
    {
        StopListening();
        Deinitialize();
    }

    protected override void InitializeElementView(BuildingWarehouseItemView view, BuildingWarehouseItemElement element) =>
        view.Initialize(element, _warehouse!, _hasInfo);

    protected override void DeinitializeElementView(BuildingWarehouseItemView view) => view.Deinitialize();

    protected override void OnDragBegun()
    {
        base.OnDragBegun();
        BeginDragEvent?.Invoke();
    }

    private void Refresh() => Initialize([.. CreateElements(Filter!, _warehouse!)]);

    private IEnumerable<BuildingWarehouseItemElement> CreateElements(IBuildingFilter filter, IBuildingWarehouse warehouse)
    {
        foreach (var buildings in filter.FilteredAndGroupedBuildings)
            yield return new BuildingWarehouseItemElement(buildings, IsUnlocked: true);
        if (ShowsNewBuildings)
            yield break;
        for (var slot = 0; slot < warehouse.VacantUnlockedSlots; slot++)
            yield return new BuildingWarehouseItemElement(null, IsUnlocked: true);
        if (!warehouse.AllSlotsUnlocked)
            yield return new BuildingWarehouseItemElement(null, IsUnlocked: false);
    }
}
