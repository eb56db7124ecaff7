using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>The kinds of road beside an island on which the player draws. While it is on top, the island takes the strokes.</summary>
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
