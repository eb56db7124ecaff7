using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to move buildings to the warehouse, and where to find them again.</summary>
[Tutorial(TutorialType.BigWarehouse)]
public sealed class BigWarehouseTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, BigWarehouseTutorial.TutorialState, Building>(dependencies)
{
    private const int BuildingsBuiltThreshold = 10;

    // The numbers are sent to analytics, so they must not change.
    public enum TutorialState
    {
        None = 0,
        IntroText = 1,
        OpenBuilding = 3,
        BuildingOpened = 4,
        OpenWarehouse = 6,
        WarehouseOpened = 8,
    }

    protected override bool HasMetSoftStartRequirements => Game.GameStats.TotalNumberOfBuildingsBuilt.Value >= BuildingsBuiltThreshold;

    protected override bool CanInteractWithBuildings => CurrentState is TutorialState.OpenBuilding;

    public override void OnGameStarted()
    {
        CompleteIfUsed();
        Game.BuildingWarehouseManager.WarehouseBuildingAddedEvent += (_, _, _) => CompleteIfUsed();

        // A player who has placed a building from the warehouse knows it already.
        Game.BuildingWarehouseManager.WarehouseBuildingRemovedEvent += (_, _, _) => CompleteUnlessRunning();
    }

    public override void TextDismissed()
    {
        switch (CurrentState)
        {
            case TutorialState.IntroText:
                SetState(TutorialState.OpenBuilding);
                break;
            case TutorialState.BuildingOpened:
                SetState(TutorialState.OpenWarehouse);
                break;
            case TutorialState.WarehouseOpened:
                Finish();
                break;
            default:
                SetState(CurrentState);
                break;
        }
    }

    protected override void OnBegun() => SetState(TutorialState.IntroText);

    // Buildings that can't be demolished are poor examples, because players rarely move them.
    protected override bool BuildingPredicate(Building building) =>
        building is { State: BuildingState.Normal, IsUpgrading: false, CanMoveToWarehouse: true, Destructible: true }
            and not CommercialBuilding { IsConverting: true };

    protected override void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (CurrentState < TutorialState.OpenWarehouse)
            SetState(TutorialState.OpenWarehouse);
    }

    protected override void OnPopupOpened(PopupRequest request) => SetState(request switch
    {
        UpgradeBuildingPopupRequest => TutorialState.BuildingOpened,
        BuildingWarehousePopupRequest => TutorialState.WarehouseOpened,
        _ => CurrentState,
    });

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        // The last text explains the open warehouse, so it isn't needed any more.
        if (request is BuildingWarehousePopupRequest && CurrentState is TutorialState.WarehouseOpened)
            Finish();
        else if (request is UpgradeBuildingPopupRequest && CurrentState is TutorialState.BuildingOpened)
            SetState(TutorialState.OpenWarehouse);
    }

    private void CompleteIfUsed()
    {
        if (Game.BuildingWarehouseManager.StoredBuildingCount > 0)
            CompleteUnlessRunning();
    }
}
