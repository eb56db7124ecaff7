using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Opens the popup for drawing roads on an island. The island accepts drawing only while this popup is in front.</summary>
public sealed class RoadSelectionPopupRequest(RoadBuilderProcess roadBuilderProcess) : PopupRequest(
    PopupDismissableType.BackButton, showModalBackground: false, fastDisappear: true,
    ~new HUDRegionFlags(HUDRegionType.SettingsButtonFoldout, HUDRegionType.MagnifyingGlassButton))
{
    public RoadBuilderProcess RoadBuilderProcess => roadBuilderProcess;

    public override bool IsValid => !roadBuilderProcess.IsFinished;

    public override void End()
    {
        if (!roadBuilderProcess.IsFinished)
            roadBuilderProcess.Cancel();
    }
}
