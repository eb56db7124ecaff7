using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Tutorial.OneWayRoadsTutorial;

namespace Harborside.Game.Tutorial;

public sealed class OneWayRoadsTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<OneWayRoadsTutorial, TutorialState>(dependencies)
{
    // Buildings are hidden while the player draws, so that all tiles are visible.
    protected override bool GetShouldHideBuildingsForState(TutorialState state) => TopPopup is RoadSelectionPopup;

    // Leaves the button to apply the roads visible.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) => state is TutorialState.ApplyChangesText
        ? AdvisorPositionType.Left
        : TopPopup is RoadSelectionPopup ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) => CanShowOnIsland && Tutorial.TutorialData != null && state switch
    {
        TutorialState.None => false,
        TutorialState.WelcomeText or TutorialState.UnlockedNewFeatureText => TopPopup is null or RoadSelectionPopup,
        TutorialState.OpenRoadsPopup => TopPopup == null,
        _ => TopPopup is RoadSelectionPopup,
    };

    protected override void ShowState(TutorialState state)
    {
        var (data, popup) = (Tutorial.TutorialData!, TopPopup as RoadSelectionPopup);
        switch (state)
        {
            case TutorialState.WelcomeText:
                Tell("tutorial_korv2_breaking_news");
                break;
            case TutorialState.UnlockedNewFeatureText:
                Tell(Format("tutorial_qvb_roads_unlocked_new_feature", Localization.Key("one_way_roads")));
                break;
            case TutorialState.OpenRoadsPopup:
                PointTo(Find<HUDRoadsButton>());
                Ask("tutorial_qvb_roads_show_you_how");
                break;
            case TutorialState.SelectOneWayRoad:
                PointTo(popup!.GetButton(RoadType.OneWayRoad)!);
                Ask("tutorial_qvb_roads_select_road");
                break;
            case TutorialState.PlaceOneWayRoad1 or TutorialState.PlaceOneWayRoad2 or TutorialState.PlaceOneWayRoad3:
                PointToGridArea(data.Indices[state - TutorialState.PlaceOneWayRoad1].GridArea);
                Ask("tutorial_qvb_roads_tap_here");
                break;
            case TutorialState.NoticeDirectionArrowText:
                PointToGridArea(data.OneWayRoad3Index.GridArea, showPointer: false);
                Explain("tutorial_qvb_roads_notice_arrow");
                break;
            case TutorialState.TapRoadText:
                PointToGridArea(data.OneWayRoad3Index.GridArea);
                Ask("tutorial_qvb_roads_tap_road_again");
                break;
            case TutorialState.RotateText:
                Tell("tutorial_qvb_roads_see_road_rotate");
                break;
            case TutorialState.SelectRegularRoad:
                PointTo(popup!.GetButton(RoadType.Road)!);
                Ask("tutorial_korv2_onto_next_topic");
                break;
            case TutorialState.PlaceRegularRoad:
                PointToGridArea(data.RegularRoadIndex.GridArea);
                Ask("tutorial_qvb_roads_one_last_trick");
                break;
            case TutorialState.ConnectRegularRoadsText:
                ExplainArea(data.TutorialArea, "tutorial_qvb_roads_connect_regular_roads");
                break;
            case TutorialState.NiftyRoadNetworksText:
                ExplainArea(data.TutorialArea, "tutorial_qvb_roads_create_road_networks");
                break;
            case TutorialState.DeadEndText:
                ExplainArea(data.TutorialArea, "tutorial_qvb_roads_dead_end");
                break;
            case TutorialState.ApplyChangesText:
                PointTo(popup!.ApplyButtonTutorialMask);
                Explain("tutorial_qvb_roads_apply_changes");
                break;
        }
    }

    private void ExplainArea(GridArea area, UIText text)
    {
        PointToGridArea(area, showPointer: false);
        Explain(text);
    }
}
