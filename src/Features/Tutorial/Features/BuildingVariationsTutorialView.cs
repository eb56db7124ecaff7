using Harborside.Game.CityLife;
using static Harborside.Game.Tutorial.BuildingVariationsTutorial;

namespace Harborside.Game.Tutorial;

public sealed class BuildingVariationsTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<BuildingVariationsTutorial, TutorialState>(dependencies)
{
    protected override InputHandlerFlags GetInputHandlerFlagsForState(TutorialState state) => InputHandlerFlags.Island;

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.FoundNewFeature:
                Explain(Format("tutorial_qvb_variations_found_new_feature", QVBUtilities.GameTitleLocalization));
                break;
            case TutorialState.LooksIdentical:
                PointToGridObject(Tutorial.BuildingB, showPointer: false, IslandCameraOperatorView.CenterZoom);
                Explain("tutorial_qvb_variations_building_looks_identical");
                break;
            case TutorialState.ButItsNot:
                Tell("tutorial_qvb_variations_but_its_not");
                break;
            case TutorialState.TakeACloserLook:
                PointToGridObject(Tutorial.BuildingB, showPointer: false);
                Explain("tutorial_qvb_variations_take_a_closer_look");
                break;
            case TutorialState.NowCompare:
                PointToGridObject(Tutorial.BuildingA, showPointer: false);
                Explain("tutorial_qvb_variations_now_compare");
                break;
            case TutorialState.SpotTheDifferences:
                PointToGridObject(Tutorial.BuildingA, showPointer: false);
                Explain("tutorial_qvb_variations_spot_the_differences");
                break;
            case TutorialState.MultipleVariations:
                Tell("tutorial_qvb_variations_buildings_have_multiple_variations");
                break;
            case TutorialState.DiscoverThemAll:
                Tell("tutorial_qvb_variations_discover_them_all");
                break;
        }
    }
}
