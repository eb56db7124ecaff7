using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using static Harborside.Game.Tutorial.DragRoadsTutorial;

namespace Harborside.Game.Tutorial;

public sealed class DragRoadsTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<DragRoadsTutorial, TutorialState>(dependencies)
{
    // Buildings are hidden while the player draws, so that all tiles are visible.
    protected override bool GetShouldHideBuildingsForState(TutorialState state) => TopPopup is RoadSelectionPopup;

    // Leaves the button to apply the roads visible.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        TopPopup is RoadSelectionPopup ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) => CanShowOnIsland && Tutorial.TutorialData != null && state switch
    {
        TutorialState.None => false,
        TutorialState.WelcomeText => TopPopup is null or RoadSelectionPopup,
        TutorialState.OpenRoadsPopup => TopPopup == null,
        _ => TopPopup is RoadSelectionPopup,
    };

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.WelcomeText:
                Tell("tutorial_korv2_on_todays_news");
                break;
            case TutorialState.OpenRoadsPopup:
                PointTo(Find<HUDRoadsButton>());
                Ask("tutorial_korv2_roads_drag_did_you_know");
                break;
            case TutorialState.SelectDragRoad when TopPopup is RoadSelectionPopup popup:
                PointTo(popup.GetButton(RoadType.Road)!);
                Ask("tutorial_qvb_roads_select_road");
                break;
            case TutorialState.PlaceDragRoad when Tutorial.TutorialData is { Indices: [var first, .., var last] } data:
                PointToGridArea(data.TutorialArea, showPointer: false, IslandCameraOperatorView.CenterZoom);
                PointFromTo(first.GridArea, last.GridArea);
                Ask("tutorial_qvb_roads_now_tap_hold_drag");
                break;
            case TutorialState.DrawFastAndEasyText:
                Tell("tutorial_qvb_roads_draw_roads_fast_easy");
                break;
            case TutorialState.WorksOnAllTypesOfPathsText:
                Tell("tutorial_qvb_roads_works_all_types_paths");
                break;
            case TutorialState.EvenWorksForDemolishText:
                Tell("tutorial_qvb_roads_even_works_demolish_paths");
                break;
            case TutorialState.IllLeaveYouToItText:
                Tell("tutorial_qvb_roads_you_should_give_try");
                break;
            case TutorialState.ByeText:
                Tell("tutorial_qvb_roads_bye-bye");
                break;
        }
    }
}
