using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Tutorial.PortalBuildingTutorial;

namespace Harborside.Game.Tutorial;

public sealed class PortalBuildingTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<PortalBuildingTutorial, TutorialState>(dependencies)
{
    private const float TourStep = 1;

    // The popup covers the island, so no input has to be disabled.
    protected override InputHandlerFlags GetInputHandlerFlagsForState(TutorialState state) =>
        state is TutorialState.PopupAlreadyOpen or TutorialState.UnlockAnotherIsland ? InputHandlerFlags.None : InputHandlerFlags.IslandTutorial;

    // The smaller advisor leaves the first island visible, which is in the middle of the map.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.GoBackToCity ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) => state switch
    {
        TutorialState.None => false,
        TutorialState.GoBackToCity => CanShowOnWorldMap && TopPopup == null,
        TutorialState.PopupAlreadyOpen or TutorialState.UnlockAnotherIsland => CanShowOnIsland && TopPopup is IslandPopup,
        TutorialState.ClosePopupAndShowIsland => CanShowOnIsland,
        _ => CanShowOnIsland && TopPopup == null,
    };

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.OpenPopup:
                PointToGridObject(Tutorial.PortalBuilding);
                Ask("tutorial_korv2_portal_reporting_live");
                break;
            case TutorialState.PopupAlreadyOpen:
                Explain("tutorial_korv2_portal_reporting_live");
                break;
            case TutorialState.UnlockAnotherIsland:
                Explain("tutorial_qvb_portal_unlock_another_island");
                break;
            case TutorialState.ClosePopupAndShowIsland:
                Stage.Game.PopupManager.CloseAllOpenPopups();
                break;
            case TutorialState.OneOfXPortsText:
                Explain(Format("tutorial_qvb_portal_one_of_x_on_island", Localization.Integer(Tutorial.PortalBuildings.Count)));
                ShowAllPorts();
                break;
            case TutorialState.DifferentSurfacesText:
                Tell("tutorial_qvb_portal_different_surfaces");
                break;
            case TutorialState.CheckWorldmapButton:
                PointTo(Find<HUDMapButton>());
                Ask("tutorial_qvb_portal_check_worldmap");
                break;
            case TutorialState.GoBackToCity:
                var home = Stage.Game.IslandsManager.GetIsland(IslandId.IslandA)!;
                Tell(
                    Format("tutorial_qvb_portal_go_back_to_city", home.IslandName),
                    about: Find<HUDHomeButton>());
                break;
        }
    }

    private void ShowAllPorts()
    {
        var isQueued = false;
        foreach (var portal in Tutorial.PortalBuildings)
        {
            // The second step doesn't move the camera, but gives the player time to look at the port.
            ScrollToGridArea(portal.Area, IslandCameraOperatorView.CenterZoom, TourStep, isQueued);
            ScrollToGridArea(portal.Area, IslandCameraOperatorView.CenterZoom, TourStep, isQueued: true);
            isQueued = true;
        }
        ScrollToGridArea(Tutorial.PortalBuilding!.Area, IslandCameraOperatorView.CenterZoom, TourStep, isQueued);
    }
}
