using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Points to the warehouse when it contains a new building.</summary>
[Tutorial(TutorialType.Warehouse)]
public sealed class WarehouseTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, WarehouseTutorial.TutorialState, Island>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        OpenDialog = 1,
    }

    protected override bool HasMetSoftStartRequirements => Game.BuildingWarehouseManager.NewBuildingCount > 0;

    protected override void OnBegun() => SetState(TutorialState.OpenDialog);

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is BuildingWarehousePopupRequest)
            Finish();
    }
}

public sealed class WarehouseTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<WarehouseTutorial, WarehouseTutorial.TutorialState>(dependencies)
{
    private HUDWarehouseButton? _warehouseButton;

    public override void Deinitialize(bool isDestroyed)
    {
        if (_warehouseButton.Exists())
            _warehouseButton.SetFirstTimeBadgeShown(false);

        // The warehouse has opened the tab of the last time, but the new building is among the rewards.
        if (!isDestroyed && TopPopup is BuildingWarehousePopup popup)
            popup.TabController.SelectTab(BuildingWarehouseTab.Rewarded);
        base.Deinitialize(isDestroyed);
    }

    protected override AdvisorPositionType GetAdvisorPositionForState(WarehouseTutorial.TutorialState state) => AdvisorPositionType.Left;

    protected override void ShowState(WarehouseTutorial.TutorialState state)
    {
        _warehouseButton = Find<HUDWarehouseButton>();
        _warehouseButton.SetFirstTimeBadgeShown(true);
        PointTo(_warehouseButton);
        Ask("tutorial.buildingwarehouse_new_building");
    }
}
