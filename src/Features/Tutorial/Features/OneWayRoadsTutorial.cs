using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Explains one-way roads: the player builds three in a line, rotates the last one, and connects them with a normal road.
/// </summary>
[Tutorial(TutorialType.OneWayRoads)]
public sealed class OneWayRoadsTutorial(TutorialDependencies dependencies)
    : RoadTutorial<TutorialProperties, OneWayRoadsTutorial.TutorialState, OneWayRoadsTutorialData>(dependencies)
{
    private readonly HashSet<TutorialState> _dismissedTextStates = [];

    public enum TutorialState
    {
        None = 0,
        WelcomeText = 1,
        UnlockedNewFeatureText = 2,
        OpenRoadsPopup = 3,
        SelectOneWayRoad = 4,
        PlaceOneWayRoad1 = 5,
        PlaceOneWayRoad2 = 6,
        PlaceOneWayRoad3 = 7,
        NoticeDirectionArrowText = 8,
        TapRoadText = 9,
        RotateText = 10,
        SelectRegularRoad = 11,
        PlaceRegularRoad = 12,
        ConnectRegularRoadsText = 13,
        NiftyRoadNetworksText = 14,
        DeadEndText = 15,
        ApplyChangesText = 16,
    }

    protected override bool HasMetSoftStartRequirements => Game.RoadsManager.IsRoadTypeUnlocked(RoadType.OneWayRoad);

    public override void TextDismissed()
    {
        _dismissedTextStates.Add(CurrentState);
        switch (CurrentState)
        {
            case TutorialState.ApplyChangesText:
                Finish();
                break;
            case TutorialState.WelcomeText:
            case >= TutorialState.ConnectRegularRoadsText:
                SetState(CurrentState + 1);
                break;
            default:
                SetState(DetermineState());
                break;
        }
    }

    public override bool CanApplyChanges() => CurrentState is TutorialState.ApplyChangesText;

    public override bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType)
    {
        if (TutorialData is not { } data)
            return true;
        var (road, wanted) = CurrentState switch
        {
            TutorialState.PlaceOneWayRoad1 => (data.OneWayRoad1Index, RoadType.OneWayRoad),
            TutorialState.PlaceOneWayRoad2 => (data.OneWayRoad2Index, RoadType.OneWayRoad),
            TutorialState.PlaceOneWayRoad3 or TutorialState.TapRoadText => (data.OneWayRoad3Index, RoadType.OneWayRoad),
            TutorialState.PlaceRegularRoad => (data.RegularRoadIndex, RoadType.Road),
            _ => (null, RoadType.None),
        };
        return road?.GridArea.Index == gridIndex && roadType == wanted;
    }

    protected override void OnBegun() => SetState(TutorialState.WelcomeText);

    protected override void Deinitialize()
    {
        _dismissedTextStates.Clear();
        base.Deinitialize();
    }

    protected override OneWayRoadsTutorialData? FindTutorialData(Island island, OneWayRoadsTutorialData? current) =>
        OneWayRoadsTutorialData.TryFindArea(island, current);

    protected override void UpdateState()
    {
        if (CurrentState is TutorialState.ApplyChangesText)
            Finish();
        else if (CurrentState is not TutorialState.None)
            SetState(DetermineState());
    }

    private TutorialState DetermineState()
    {
        if (TutorialData is not { } data)
            return TutorialState.None;
        if (!IsDismissed(TutorialState.WelcomeText) || !IsDismissed(TutorialState.UnlockedNewFeatureText))
            return CurrentState;
        if (!IsRoadBuilding)
            return TutorialState.OpenRoadsPopup;
        if (!data.HasRotatedOneWayRoad)
        {
            if (data.HasBuiltOneWayRoads && !IsDismissed(TutorialState.NoticeDirectionArrowText))
                return TutorialState.NoticeDirectionArrowText;
            if (CurrentRoadType is not RoadType.OneWayRoad)
                return TutorialState.SelectOneWayRoad;
            return data.HasBuiltOneWayRoads ? TutorialState.TapRoadText : TutorialState.PlaceOneWayRoad1 + data.GetOneWayRoadsBuiltCount();
        }
        if (!IsDismissed(TutorialState.RotateText))
            return TutorialState.RotateText;
        if (!data.HasBuiltRegularRoad)
            return CurrentRoadType is RoadType.Road ? TutorialState.PlaceRegularRoad : TutorialState.SelectRegularRoad;
        return CurrentState >= TutorialState.ConnectRegularRoadsText ? CurrentState : TutorialState.ConnectRegularRoadsText;
    }

    private bool IsDismissed(TutorialState state) => _dismissedTextStates.Contains(state);
}

/// <summary>A free area of 3 × 3 tiles: the one-way roads go through the middle, and the normal road joins them from the side.</summary>
public sealed class OneWayRoadsTutorialData(GridArea area) : BuildRoadIndices(
    area.Index - new GridIndex(1, 0), area.Index - new GridIndex(1, 1), area.Index - new GridIndex(1, 2), area.Index - new GridIndex(0, 1))
{
    private static readonly GridSize Size = new(3, 3);

    public GridArea TutorialArea => area;

    public BuildRoadIndex OneWayRoad1Index => Indices[0];

    public BuildRoadIndex OneWayRoad2Index => Indices[1];

    public BuildRoadIndex OneWayRoad3Index => Indices[2];

    public BuildRoadIndex RegularRoadIndex => Indices[3];

    public bool HasBuiltOneWayRoads => GetOneWayRoadsBuiltCount() == 3;

    public bool HasRotatedOneWayRoad => OneWayRoad3Index.HasRotatedRoadPreview;

    public bool HasBuiltRegularRoad => RegularRoadIndex.HasBuiltRoadPreview;

    /// <summary>The number of one-way roads that are drawn, counted from the first up to a gap.</summary>
    public int GetOneWayRoadsBuiltCount() => Indices.Take(3).TakeWhile(road => road.HasBuiltRoadPreview).Count();

    public static OneWayRoadsTutorialData? TryFindArea(IBaseIsland island, OneWayRoadsTutorialData? current)
    {
        if (current != null && IsValidArea(island, current.TutorialArea))
            return current;
        return FindArea(island, Size) is { } area ? new OneWayRoadsTutorialData(area) : null;
    }
}
