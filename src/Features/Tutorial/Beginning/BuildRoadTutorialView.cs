using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Tutorial.BuildRoadTutorial;

namespace Harborside.Game.Tutorial;

public sealed class BuildRoadTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<BuildRoadTutorial, TutorialState>(dependencies)
{
    private static readonly HUDRegionFlags HiddenRegions =
        ~new HUDRegionFlags(HUDRegionType.ShopButton, HUDRegionType.RoadsButton, HUDRegionType.HUDBottomBar);

    protected override bool BeginsWithPause => true;

    protected override CharacterType Character =>
        Tutorial.CurrentState is TutorialState.OpenRoadsPopup ? CharacterType.WorriedJane : CharacterType.ProudJane;

    protected override HUDRegionFlags GetHUDRegionFlagsForState(TutorialState state) => HiddenRegions;

    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.ApplyRoads ? AdvisorPositionType.Left : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && (state is TutorialState.OpenRoadsPopup ? TopPopup == null : TopPopup is RoadSelectionPopup);

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.OpenRoadsPopup:
                PointTo(Find<HUDRoadsButton>());
                Ask("tutorial_build_road");
                break;
            case TutorialState.BuildRoad when Tutorial.CurrentRoadType is RoadType.None && TopPopup is RoadSelectionPopup popup:
                // The player has selected the demolition, with which they can't finish.
                PointTo(popup.GetButton(RoadType.Road)!);
                break;
            case TutorialState.BuildRoad when Tutorial.NextRoadIndex is { } next:
                PointToGridArea(next.GridArea);
                break;
            case TutorialState.ApplyRoads when TopPopup is RoadSelectionPopup popup:
                PointTo(popup.ApplyButtonTutorialMask);
                Ask("tutorial_qvb_roads_apply_changes");
                break;
        }
    }
}
