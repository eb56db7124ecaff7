using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player draw the roads of an island, in one <see cref="RoadBuilderProcess"/> at a time.</summary>
public sealed class RoadBuilder(IRoadBuilderIsland island, PopupManager popupManager, RoadProperties roadProperties)
{
    public event Action<RoadBuilderProcess>? ProcessStartedEvent;

    public event Action? ProcessEndedEvent;

    /// <summary>Raised when the drawn roads have been placed on the island, or the drawing was cancelled.</summary>
    public event Action? RoadsAppliedEvent;

    public RoadBuilderProcess? CurrentProcess { get; private set; }

    /// <summary>The type of road that the player has last drawn on this island.</summary>
    public RoadType LastRoadType { get; private set; } = RoadType.Road;

    /// <summary><see cref="LastRoadType"/>, or a road if that is a river. Used to build a road to a building.</summary>
    public RoadType LastRoadTypeForBuildings => LastRoadType is RoadType.River ? RoadType.Road : LastRoadType;

    /// <param name="roadType">The type of road that is selected at first.</param>
    public void StartProcess(RoadType roadType)
    {
        if (CurrentProcess != null)
            return;
        CurrentProcess = new RoadBuilderProcess(island, roadProperties);
        CurrentProcess.FinishedEvent += OnProcessFinished;
        CurrentProcess.SetRoadType(roadType);
        ProcessStartedEvent?.Invoke(CurrentProcess);
        popupManager.RequestSinglePopup(new RoadSelectionPopupRequest(CurrentProcess));
    }

    private void OnProcessFinished()
    {
        CurrentProcess!.FinishedEvent -= OnProcessFinished;
        if (CurrentProcess.CurrentRoadType is not RoadType.None and var drawn)
            LastRoadType = drawn;
        CurrentProcess = null;
        RoadsAppliedEvent?.Invoke();
        ProcessEndedEvent?.Invoke();
    }
}
