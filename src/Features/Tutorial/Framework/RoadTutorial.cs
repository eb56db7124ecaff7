using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tutorial about building roads. It reacts to the previews that the player draws, and limits where they can draw.</summary>
public abstract class RoadTutorial<TProperties, TState, TData>(TutorialDependencies dependencies)
    : Tutorial<TProperties, TState, Island>(dependencies), IRoadBuilderInputFilter
    where TProperties : TutorialProperties
    where TState : struct, Enum
    where TData : BuildRoadIndices
{
    private RoadBuilderProcess? _process;

    /// <summary>The tiles for the roads. They are found when the start requirements are checked.</summary>
    public TData? TutorialData { get; private set; }

    public RoadType CurrentRoadType => _process?.CurrentRoadType ?? RoadType.None;

    protected bool IsRoadBuilding => _process != null;

    protected override bool HasMetHardStartRequirements =>
        base.HasMetHardStartRequirements && (TutorialData = FindTutorialData(CurrentIsland!, TutorialData)) != null;

    public abstract bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType);

    /// <summary>Whether all roads of the tutorial are drawn and explained, so that they can be applied.</summary>
    public abstract bool CanApplyChanges();

    /// <summary>Finds tiles for the roads. Returns the present data as long as its tiles are free.</summary>
    protected abstract TData? FindTutorialData(Island island, TData? current);

    /// <summary>Called when the player has changed, applied or cancelled their roads.</summary>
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
        // Something may have been built on the tiles meanwhile. Then the tutorial needs others.
        if (!HasMetHardStartRequirements)
        {
            Stop();
            return;
        }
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
