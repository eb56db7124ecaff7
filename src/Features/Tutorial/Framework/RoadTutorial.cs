using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tutorial about drawing roads. It follows what the player draws, and says where he may.</summary>
public abstract class RoadTutorial<TProperties, TState, TData>(TutorialDependencies dependencies)
    : Tutorial<TProperties, TState, Island>(dependencies), IRoadBuilderInputFilter
    where TProperties : TutorialProperties
    where TState : struct, Enum
    where TData : BuildRoadIndices
{
    private RoadBuilderProcess? _process;

    /// <summary>Known while the tutorial runs, and when it could begin.</summary>
    public TData? TutorialData { get; private set; }

    /// <summary>Whether all that was asked for is drawn, and explained.</summary>
    protected abstract bool IsDrawingFinished { get; }

    protected bool IsRoadBuilding => _process != null;

    protected RoadType CurrentRoadType => _process?.CurrentRoadType ?? RoadType.None;

    protected override bool HasMetHardStartRequirements =>
        base.HasMetHardStartRequirements && (TutorialData = FindTutorialData(CurrentIsland!, TutorialData)) != null;

    public abstract bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType);

    /// <summary>Half a road helps nobody, but whoever hasn't begun may think of something else first.</summary>
    public bool CanApplyChanges() => IsDrawingFinished || TutorialData?.HasRoadPreviews != true;

    /// <summary>A place on the island where it can be taught; the present one as long as it will do.</summary>
    protected abstract TData? FindTutorialData(Island island, TData? current);

    /// <summary>The player has drawn something, applied it or given up.</summary>
    protected abstract void UpdateState();

    protected override void Deinitialize()
    {
        TutorialData = null;
        base.Deinitialize();
    }

    protected override void OnIslandOpened(Island island)
    {
        island.RoadBuilder.ProcessStartedEvent += OnProcessStarted;
        island.RoadBuilder.ProcessEndedEvent += OnProcessEnded;
        island.RoadBuilder.RoadsAppliedEvent += UpdateState;
        if (island.RoadBuilder.CurrentProcess is { } process)
            OnProcessStarted(process);
    }

    protected override void OnIslandClosed(Island island)
    {
        island.RoadBuilder.ProcessStartedEvent -= OnProcessStarted;
        island.RoadBuilder.ProcessEndedEvent -= OnProcessEnded;
        island.RoadBuilder.RoadsAppliedEvent -= UpdateState;
        ReleaseProcess();
    }

    private void OnProcessStarted(RoadBuilderProcess process)
    {
        _process = process;
        foreach (var preview in process.AllRoadPreviews)
        {
            preview.DirectionChangedEvent += UpdateState;
            TutorialData?.SetRoadPreview(preview.Area.Index, preview);
        }
        process.RoadPreviewAddedEvent += OnRoadPreviewAdded;
        process.RoadPreviewRemovedEvent += OnRoadPreviewRemoved;
        process.SelectedRoadTypeChangedEvent += OnSelectedRoadTypeChanged;
        UpdateState();
    }

    private void OnProcessEnded()
    {
        ReleaseProcess();
        TutorialData?.ClearRoadPreviews();
        UpdateState();
    }

    private void OnRoadPreviewAdded(GridIndex index, RoadPreview preview)
    {
        preview.DirectionChangedEvent += UpdateState;
        TutorialData?.SetRoadPreview(index, preview);
        UpdateState();
    }

    private void OnRoadPreviewRemoved(GridIndex index, RoadPreview preview)
    {
        preview.DirectionChangedEvent -= UpdateState;
        TutorialData?.SetRoadPreview(index, null);
        UpdateState();
    }

    private void OnSelectedRoadTypeChanged(RoadType roadType) => UpdateState();

    private void ReleaseProcess()
    {
        if (_process is not { } process)
            return;
        _process = null;
        foreach (var preview in process.AllRoadPreviews)
            preview.DirectionChangedEvent -= UpdateState;
        process.RoadPreviewAddedEvent -= OnRoadPreviewAdded;
        process.RoadPreviewRemovedEvent -= OnRoadPreviewRemoved;
        process.SelectedRoadTypeChangedEvent -= OnSelectedRoadTypeChanged;
    }
}
