using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Buildings can wait in the warehouse and come back later.</summary>
[Tutorial(TutorialType.BigWarehouse)]
public sealed class BigWarehouseTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, BigWarehouseTutorial.TutorialState, Building>(dependencies)
{
    private const int BuildingsBuiltThreshold = 10;

    // Reports know the steps by these numbers.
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
        LearnFromStoring();
        Game.BuildingWarehouseManager.WarehouseBuildingAddedEvent += (_, _, _) => LearnFromStoring();

        // Whoever has built something that he won has been there.
        Game.BuildingWarehouseManager.WarehouseBuildingRemovedEvent += (_, _, _) => Learn();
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

    // What can't be torn down belongs where it stands.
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
        // He has seen the places now.
        if (request is BuildingWarehousePopupRequest && CurrentState is TutorialState.WarehouseOpened)
            Finish();
        else if (request is UpgradeBuildingPopupRequest && CurrentState is TutorialState.BuildingOpened)
            SetState(TutorialState.OpenWarehouse);
    }

    private void LearnFromStoring()
    {
        if (Game.BuildingWarehouseManager.StoredBuildingCount > 0)
            Learn();
    }
}
