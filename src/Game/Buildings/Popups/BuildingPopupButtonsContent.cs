using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The buttons for a building on an island: move, store, demolish.</summary>
public sealed class BuildingPopupButtonsContent : Component
{
    public BuildingPopupButtonsContent() => Build.Row(Build.Near, MoveButton.Grow(), WarehouseButton.Grow(), DemolishButton.Grow()).Object.Add(this);

    public QVBButton MoveButton { get; } = HoverTooltip.On(Build.IconButton("move", size: 84), "move_building");

    public QVBButton WarehouseButton { get; } = HoverTooltip.On(Build.IconButton("warehouse", size: 84), "warehouse");

    public QVBButton DemolishButton { get; } = HoverTooltip.On(Build.IconButton("bin", Tone.Red, 84), "tear_down");

    /// <param name="building">If null, the buttons are hidden.</param>
    public void Show(IBuilding? building)
    {
        Object.IsActive = building != null;
        MoveButton.IsInteractable = building is { Movable: true };
        WarehouseButton.IsInteractable = building is { CanMoveToWarehouse: true };
        DemolishButton.IsInteractable = building is { Destructible: true };
    }
}
