using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to move buildings to the warehouse, and where to find them again.</summary>
[Tutorial(TutorialType.BigWarehouse)]
public sealed class BigWarehouseTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, BigWarehouseTutorial.TutorialState, ResidentialBuilding>(dependencies)
{
    private const int BuildingsBuiltThreshold = 10;

    // The numbers are sent to analytics, so they must not change.
    public enum TutorialState
    {
        None = 0,
        IntroText1 = 1,
        IntroText2 = 2,
        OpenBuilding = 3,
        BuildingOpened = 4,
        OpenWarehouse = 6,
        WarehouseOpened1 = 7,
        WarehouseOpened2 = 8,
        FinishText = 9,
    }

    protected override bool HasMetSoftStartRequirements => Game.GameStats.TotalNumberOfBuildingsBuilt.Value >= BuildingsBuiltThreshold;

    protected override bool CanInteractWithBuildings => CurrentState is TutorialState.OpenBuilding;

    public override void TextDismissed()
    {
        switch (CurrentState)
        {
            case TutorialState.FinishText:
                Finish();
                break;
            case TutorialState.BuildingOpened:
                SetState(TutorialState.OpenWarehouse);
                break;
            case TutorialState.OpenBuilding or TutorialState.OpenWarehouse:
                SetState(CurrentState);
                break;
            default:
                SetState(CurrentState + 1);
                break;
        }
    }

    protected override void OnBegun()
    {
        Game.BuildingWarehouseManager.SlotUnlockedEvent += OnSlotUnlocked;
        SetState(TutorialState.IntroText1);
    }

    protected override void Deinitialize()
    {
        Game.BuildingWarehouseManager.SlotUnlockedEvent -= OnSlotUnlocked;
        base.Deinitialize();
    }

    // Buildings that can't be demolished are poor examples, because players rarely move them.
    protected override bool BuildingPredicate(ResidentialBuilding building) =>
        building is { State: BuildingState.Normal, IsUpgrading: false, CanMoveToWarehouse: true, Destructible: true };

    protected override void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (CurrentState < TutorialState.OpenWarehouse)
            SetState(TutorialState.OpenWarehouse);
    }

    protected override void OnPopupOpened(PopupRequest request) => SetState(request switch
    {
        UpgradeBuildingPopupRequest => TutorialState.BuildingOpened,
        BuildingWarehousePopupRequest => TutorialState.WarehouseOpened1,
        _ => CurrentState,
    });

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        switch (request, CurrentState)
        {
            case (BuildingWarehousePopupRequest, TutorialState.WarehouseOpened2 or TutorialState.FinishText):
                Finish();
                break;
            case (BuildingWarehousePopupRequest, TutorialState.WarehouseOpened1):
            case (UpgradeBuildingPopupRequest, TutorialState.BuildingOpened):
                SetState(TutorialState.OpenWarehouse);
                break;
        }
    }

    private void OnSlotUnlocked(int slot)
    {
        if (CurrentState is TutorialState.WarehouseOpened2)
            SetState(TutorialState.FinishText);
    }
}
