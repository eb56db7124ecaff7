using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What can be done with a building that stands on the island: move it, store it, tear it down.</summary>
public sealed class BuildingPopupButtonsContent : Component
{
    public required QVBButton MoveButton { get; init; }

    public required QVBButton WarehouseButton { get; init; }

    public required QVBButton DemolishButton { get; init; }

    public static BuildingPopupButtonsContent Create()
    {
        var (move, warehouse) = (Build.Tool("move", size: 84), Build.Tool("warehouse", size: 84));
        var demolish = Build.Tool("bin", Tone.Red, 84);
        return Build.Row(Build.Near, move.Grow(), warehouse.Grow(), demolish.Grow()).Object.Add(new BuildingPopupButtonsContent
        {
            MoveButton = move,
            WarehouseButton = warehouse,
            DemolishButton = demolish,
        });
    }

    /// <param name="building">None for one that stands nowhere.</param>
    public void Show(IBuilding? building)
    {
        Object.IsActive = building != null;

        // Whoever is on its roof right now would be startled.
        MoveButton.IsInteractable = building is { IsUpgrading: false, Movable: true };
        WarehouseButton.IsInteractable = building is { IsUpgrading: false, CanMoveToWarehouse: true };
        DemolishButton.IsInteractable = building is { IsUpgrading: false, Destructible: true };
    }
}
