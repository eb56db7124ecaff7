using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player draw the roads of an island, in one <see cref="RoadBuilderProcess"/> at a time.</summary>
public sealed class RoadBuilder(IRoadBuilderIsland island, PopupManager popupManager, RoadProperties roadProperties)
{
    public event Action<RoadBuilderProcess>? ProcessStartedEvent;

    public event Action? ProcessEndedEvent;

    /// <summary>The drawn roads lie on the island, or the drawing was given up.</summary>
    public event Action? RoadsAppliedEvent;

    public RoadBuilderProcess? CurrentProcess { get; private set; }

    /// <summary>What the player has drawn last on this island.</summary>
    public RoadType LastRoadType { get; private set; } = RoadType.Road;

    /// <summary>The same, for whoever wants to reach a house.</summary>
    public RoadType LastStreetType => LastRoadType is RoadType.River ? RoadType.Road : LastRoadType;

    /// <param name="roadType">The kind of road that is chosen at first.</param>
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
