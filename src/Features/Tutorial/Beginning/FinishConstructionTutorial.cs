using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to open a finished building with a click, at the first residential building.</summary>
[Tutorial(TutorialType.FinishConstruction)]
public sealed class FinishConstructionTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, FinishConstructionTutorial.TutorialState, ResidentialBuilding>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        WaitForConstruction = 1,
        TapBuilding = 2,
    }

    // If no tutorial asks for the first home, this one waits for it.
    protected override bool HasNothingToTeach =>
        CurrentIsland?.GridObjectCollection.FindBuildings<ResidentialBuilding>() is { Count: > 0 } homes && !homes.Exists(BuildingPredicate);

    protected override bool CanInteractWithBuildings => CurrentState is not TutorialState.None;

    protected override void OnBegun() => SetState(DetermineState());

    protected override bool BuildingPredicate(ResidentialBuilding building) =>
        building.State is BuildingState.Constructing or BuildingState.WaitingForConstructionFinish;

    protected override void TakeBuilding(ResidentialBuilding building)
    {
        building.StateChangedEvent += OnStateChanged;

        // The player may have begun a building with a longer construction time before the tutorial.
        if (building.State is BuildingState.Constructing && building.ConstructionTimeLeft > BuildTutorial.BuildDuration)
            building.OverrideConstructionDuration(BuildTutorial.BuildDuration);
    }

    protected override void ReleaseBuilding(ResidentialBuilding building) => building.StateChangedEvent -= OnStateChanged;

    private TutorialState DetermineState() => Building?.State is BuildingState.WaitingForConstructionFinish
        ? TutorialState.TapBuilding
        : TutorialState.WaitForConstruction;

    private void OnStateChanged(BuildingState state)
    {
        if (state is BuildingState.Normal)
            Finish();
        else
            SetState(DetermineState());
    }
}
