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
        CurrentProcess = null;
        RoadsAppliedEvent?.Invoke();
        ProcessEndedEvent?.Invoke();
    }
}
