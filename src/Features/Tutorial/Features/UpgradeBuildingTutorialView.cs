using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using static Harborside.Game.Tutorial.UpgradeBuildingTutorial;

namespace Harborside.Game.Tutorial;

public sealed class UpgradeBuildingTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<UpgradeBuildingTutorial, TutorialState>(dependencies)
{
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) => AdvisorPositionType.Left;

    protected override bool CanShowState(TutorialState state) => CanShowOnIsland && state switch
    {
        TutorialState.UpgradeBuilding => TopPopup is BuildingPopup,
        TutorialState.RewardText => TopPopup is null or BuildingPopup,
        _ => TopPopup == null,
    };

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.WelcomeText:
                Tell("tutorial_korv2_on_todays_news");
                break;
            case TutorialState.HappinessText:
                Frame(Find<HUDGameStateCityProgressBars>().HappinessProgressBar);
                Explain("tutorial_korv2_upgrade_happiness_below_100");
                break;
            case TutorialState.BuildOrUpgradeText:
                Tell("tutorial_qvb_upgrade_increase_happiness");
                break;
            case TutorialState.OpenBuilding:
                PointToGridObject(Tutorial.Building);
                Ask("tutorial_upgrade_building_lets_upgrade");
                break;
            case TutorialState.UpgradeBuilding when TopPopup is BuildingPopup popup:
                PointTo(popup.UpgradeButtonsTutorialMask);
                Explain("tutorial_upgrade_building_pay");
                break;
            case TutorialState.RewardText:
                Tell("tutorial_upgrade_building_reward");
                break;
        }
    }
}
