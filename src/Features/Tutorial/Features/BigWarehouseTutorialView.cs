using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using static Harborside.Game.Tutorial.BigWarehouseTutorial;

namespace Harborside.Game.Tutorial;

public sealed class BigWarehouseTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<BigWarehouseTutorial, TutorialState>(dependencies)
{
    // In front of a building's popup, whose button is near the middle, the advisor is small.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) => state switch
    {
        TutorialState.BuildingOpened => AdvisorPositionType.BottomRight,
        >= TutorialState.OpenWarehouse => AdvisorPositionType.Left,
        _ => AdvisorPositionType.Right,
    };

    protected override bool CanShowState(TutorialState state) => CanShowOnIsland && state switch
    {
        TutorialState.BuildingOpened => TopPopup is BuildingPopup,
        TutorialState.WarehouseOpened1 or TutorialState.FinishText => TopPopup is BuildingWarehousePopup,

        // The player can look at the other tab meanwhile.
        TutorialState.WarehouseOpened2 => TopPopup is BuildingWarehousePopup { TabController.SelectedTabId: BuildingWarehouseTab.Stored },
        _ => TopPopup == null,
    };

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.IntroText1:
                Tell("tutorial.warehouse_1");
                break;
            case TutorialState.IntroText2:
                Tell("tutorial.warehouse_2");
                break;
            case TutorialState.OpenBuilding:
                PointToGridObject(Tutorial.Building);
                break;
            case TutorialState.BuildingOpened when TopPopup is BuildingPopup popup:
                PointTo(popup.WarehouseButtonTutorialMask);
                Explain("tutorial.warehouse_3");
                break;
            case TutorialState.OpenWarehouse:
                PointTo(Find<HUDWarehouseButton>());
                break;
            case TutorialState.WarehouseOpened1 when TopPopup is BuildingWarehousePopup popup:
                popup.TabController.SelectTab(BuildingWarehouseTab.Stored);
                Tell("tutorial.warehouse_4");
                break;
            case TutorialState.WarehouseOpened2 when TopPopup is BuildingWarehousePopup popup:
                if (popup.ScrollToAndGetEmptySlot() is { } slot)
                    PointTo(slot);
                Explain("tutorial.warehouse_5");
                break;
            case TutorialState.FinishText:
                Explain("tutorial.warehouse_6");
                break;
        }
    }
}
