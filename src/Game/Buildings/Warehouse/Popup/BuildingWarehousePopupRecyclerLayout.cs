using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The buildings of one tab of the warehouse. Stored ones are followed by the places that are still free or for sale.</summary>
public sealed class BuildingWarehousePopupRecyclerLayout : RecyclerScrollRect<BuildingWarehouseItemView, BuildingWarehouseItemElement>
{
    private Core.Game _game = null!;

    public event Action? BeginDragEvent;

    /// <summary>Whether it holds what was won and never placed.</summary>
    public required bool ShowsNewBuildings { get; init; }

    public IBuildingFilter Filter { get; private set; } = null!;

    private IBuildingWarehouse Warehouse { get; set; } = null!;

    public static BuildingWarehousePopupRecyclerLayout Create(bool showsNewBuildings) =>
        Build.Scrolled(new BuildingWarehousePopupRecyclerLayout
        {
            ShowsNewBuildings = showsNewBuildings,
            Template = BuildingWarehouseItemView.Template,
            Layout = new RecyclerLayout
            {
                Columns = 5,
                Spacing = new Vector2(Build.Near),
                ContentAlignment = TextAnchor.UpperLeft,
                ForceExpand = true,
            },
        });

    public void Initialize(Core.Game game) => _game = game;

    /// <summary>Called whenever the player enters one.</summary>
    public void SetWarehouse(IBuildingWarehouse warehouse) => (Warehouse, Filter) = (warehouse, warehouse.CreateFilter(ShowsNewBuildings));

    public void Show()
    {
        Hide();
        Filter.FilterChangedEvent += Refresh;
        Warehouse.SlotUnlockedEvent += OnSlotUnlocked;
        Refresh();
    }

    public void Hide()
    {
        Filter.FilterChangedEvent -= Refresh;
        Warehouse.SlotUnlockedEvent -= OnSlotUnlocked;
        Deinitialize();
    }

    protected override void InitializeElementView(BuildingWarehouseItemView view, BuildingWarehouseItemElement element) =>
        view.Initialize(element, ShowsNewBuildings, Warehouse, _game);

    protected override void DeinitializeElementView(BuildingWarehouseItemView view) => view.Deinitialize();

    protected override void OnDragBegun()
    {
        base.OnDragBegun();
        BeginDragEvent?.Invoke();
    }

    protected override void OnDestroyed()
    {
        if (Warehouse != null)
            Hide();
        base.OnDestroyed();
    }

    private void OnSlotUnlocked(int slot) => Refresh();

    private void Refresh() => Initialize([.. CreateElements()]);

    private IEnumerable<BuildingWarehouseItemElement> CreateElements()
    {
        foreach (var buildings in Filter.FilteredAndGroupedBuildings)
            yield return new BuildingWarehouseItemElement(buildings, IsUnlocked: true);
        if (ShowsNewBuildings)
            yield break;
        for (var slot = 0; slot < Warehouse.VacantUnlockedSlots; slot++)
            yield return new BuildingWarehouseItemElement(null, IsUnlocked: true);
        if (Warehouse.LockedSlots > 0)
            yield return new BuildingWarehouseItemElement(null, IsUnlocked: false);
    }
}
