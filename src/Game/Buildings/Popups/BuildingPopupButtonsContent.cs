using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What can be done with a building that stands on the island: move it, store it, tear it down.</summary>
public sealed class BuildingPopupButtonsContent : Component
{
    public BuildingPopupButtonsContent() => Build.Row(Build.Near, MoveButton.Grow(), WarehouseButton.Grow(), DemolishButton.Grow()).Object.Add(this);

    public QVBButton MoveButton { get; } = HoverTooltip.On(Build.IconButton("move", size: 84), "move_building");

    public QVBButton WarehouseButton { get; } = HoverTooltip.On(Build.IconButton("warehouse", size: 84), "warehouse");

    public QVBButton DemolishButton { get; } = HoverTooltip.On(Build.IconButton("bin", Tone.Red, 84), "tear_down");

    /// <param name="building">None for one that stands nowhere.</param>
    public void Show(IBuilding? building)
    {
        Object.IsActive = building != null;
        MoveButton.IsInteractable = building is { Movable: true };
        WarehouseButton.IsInteractable = building is { CanMoveToWarehouse: true };
        DemolishButton.IsInteractable = building is { Destructible: true };
    }
}
