using Harborside.Game.Core;
using Harborside.Game.Quests;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Juna explains her track.</summary>
[Tutorial(TutorialType.WeeklyChallengesPopup)]
public sealed class WeeklyChallengesEventPopupTutorial(TutorialDependencies dependencies)
    : EventPopupTutorial<WeeklyChallengesEventPopupTutorial.TutorialState, WeeklyChallengesEventPopupRequest>(
        dependencies, dependencies.Game.Get<WeeklyChallengesEventManager>())
{
    // Reports know the steps by these numbers.
    public enum TutorialState
    {
        None = 0,
        OpenPopup = 1,
        GreetingsText = 2,
        ShowWeeklyRewardText = 3,
        ShowTasksText = 4,
        SkipTasksText = 5,
        TasksRewardText = 6,
        FinishText = 7,
    }
}

public sealed class WeeklyChallengesEventPopupTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<WeeklyChallengesEventPopupTutorial, WeeklyChallengesEventPopupTutorial.TutorialState>(dependencies)
{
    protected override CharacterType Character => CharacterType.WeeklyChallengesEvent;

    // Where she stands anyway.
    protected override AdvisorPositionType GetAdvisorPositionForState(WeeklyChallengesEventPopupTutorial.TutorialState state) =>
        AdvisorPositionType.Left;

    protected override bool CanShowState(WeeklyChallengesEventPopupTutorial.TutorialState state) => CanShowOnIsland
        && (state is WeeklyChallengesEventPopupTutorial.TutorialState.OpenPopup ? TopPopup == null : TopPopup is WeeklyChallengesEventPopup);

    protected override void ShowState(WeeklyChallengesEventPopupTutorial.TutorialState state)
    {
        switch (state)
        {
            case WeeklyChallengesEventPopupTutorial.TutorialState.OpenPopup:
                PointTo(Find<WeeklyChallengesEventButton>(), "tutorial_laps_open");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.GreetingsText:
                Tell("tutorial_laps_greeting");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.ShowWeeklyRewardText:
                Explain("tutorial_laps_reward");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.ShowTasksText when TopPopup is WeeklyChallengesEventPopup popup:
                Frame(popup.SlotViews[0], canClickInside: true);
                Explain("tutorial_laps_tasks");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.SkipTasksText when TopPopup is WeeklyChallengesEventPopup popup:
                Frame(popup.SlotViews[1], canClickInside: true);
                Explain("tutorial_laps_skip");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.TasksRewardText:
                Explain("tutorial_laps_finish");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.FinishText:
                Tell("tutorial_laps_bye");
                break;
        }
    }
}
