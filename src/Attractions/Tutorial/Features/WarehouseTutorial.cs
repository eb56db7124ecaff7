using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A building waits in the warehouse.</summary>
[Tutorial(TutorialType.Warehouse)]
public sealed class WarehouseTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, WarehouseTutorial.TutorialState, Island>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        OpenDialog = 1,
    }

    protected override bool HasMetSoftStartRequirements => Game.BuildingWarehouseManager.NewBuildings.Count > 0;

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
    protected override AdvisorPositionType GetAdvisorPositionForState(WarehouseTutorial.TutorialState state) => AdvisorPositionType.Left;

    protected override void ShowState(WarehouseTutorial.TutorialState state)
    {
        PointTo(Find<HUDWarehouseButton>());
        Ask("tutorial.buildingwarehouse_new_building");
    }
}
