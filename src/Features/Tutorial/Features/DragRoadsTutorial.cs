using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to draw a road with one stroke.</summary>
[Tutorial(TutorialType.DragRoads)]
public sealed class DragRoadsTutorial(TutorialDependencies dependencies)
    : RoadTutorial<LevelTutorialProperties, DragRoadsTutorial.TutorialState, DragRoadsTutorialData>(dependencies)
{
    private readonly HashSet<TutorialState> _dismissedTextStates = [];

    public enum TutorialState
    {
        None = 0,
        WelcomeText = 1,
        OpenRoadsPopup = 2,
        SelectDragRoad = 3,
        PlaceDragRoad = 4,
        DrawFastAndEasyText = 5,
        WorksOnAllTypesOfPathsText = 6,
        EvenWorksForDemolishText = 7,
        IllLeaveYouToItText = 8,
        ByeText = 9,
    }

    protected override bool HasMetSoftStartRequirements => Game.XPLevel.LastRewardedLevel >= Properties.Level;

    public override void TextDismissed()
    {
        _dismissedTextStates.Add(CurrentState);
        if (CurrentState is TutorialState.ByeText)
            Finish();
        else
            SetState(CurrentState >= TutorialState.DrawFastAndEasyText ? CurrentState + 1 : DetermineState());
    }

    public override bool CanApplyChanges() => CurrentState is TutorialState.ByeText;

    public override bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType) =>
        TutorialData == null || TutorialData.Next?.GridArea.Index == gridIndex;

    protected override void OnBegun() => SetState(TutorialState.WelcomeText);

    protected override void Deinitialize()
    {
        _dismissedTextStates.Clear();
        base.Deinitialize();
    }

    protected override DragRoadsTutorialData? FindTutorialData(Island island, DragRoadsTutorialData? current) =>
        DragRoadsTutorialData.TryFindArea(island, current);

    protected override void UpdateState()
    {
        if (CurrentState is TutorialState.ByeText)
            Finish();
        else if (CurrentState is not TutorialState.None)
            SetState(DetermineState());
    }

    private TutorialState DetermineState()
    {
        if (TutorialData == null)
            return TutorialState.None;
        if (!_dismissedTextStates.Contains(TutorialState.WelcomeText))
            return CurrentState;
        if (!IsRoadBuilding)
            return TutorialState.OpenRoadsPopup;
        if (TutorialData.Next != null)
            return CurrentRoadType is RoadType.Road ? TutorialState.PlaceDragRoad : TutorialState.SelectDragRoad;
        return CurrentState < TutorialState.DrawFastAndEasyText ? TutorialState.DrawFastAndEasyText : CurrentState;
    }
}

/// <summary>A free line of five tiles for the road. The player draws it from the end nearest to the camera.</summary>
public sealed class DragRoadsTutorialData(GridArea area) : BuildRoadIndices([.. ((IEnumerable<GridIndex>)area.Indices).Reverse()])
{
    // The free area to search, and the line in its middle. With free tiles on both sides, the road doesn't run along another one.
    private static readonly (GridSize Area, GridSize Line)[] Sizes =
    [
        (new(3, 5), new(1, 5)), (new(5, 3), new(5, 1)), (new(1, 5), new(1, 5)), (new(5, 1), new(5, 1)),
    ];

    public GridArea TutorialArea => area;

    /// <summary>Finds a line near the player's newest road. Keeps the present one as long as it is free.</summary>
    public static DragRoadsTutorialData? TryFindArea(Island island, DragRoadsTutorialData? current)
    {
        if (current != null && IsValidArea(island, current.TutorialArea))
            return current;
        var hint = island.Roads is [.., var road] ? road.Area.Index : GridIndex.Invalid;
        foreach (var (size, line) in Sizes)
        {
            var index = OpenSpaceFinder.FindOpenIndex(island, hint, size, SurfaceType.AnyTypeOfLand);
            if (IsValidArea(island, new GridArea(index, size)))
                return new DragRoadsTutorialData(new GridArea(index - new GridIndex((size.U - line.U) / 2, (size.V - line.V) / 2), line));
        }
        return null;
    }
}
