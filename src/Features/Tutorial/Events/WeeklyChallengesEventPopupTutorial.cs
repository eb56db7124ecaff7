using Harborside.Game.Core;
using Harborside.Game.Quests;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Explains the popup of the weekly challenges.</summary>
[Tutorial(TutorialType.WeeklyChallengesPopup)]
public sealed class WeeklyChallengesEventPopupTutorial(TutorialDependencies dependencies)
    : EventPopupTutorial<WeeklyChallengesEventPopupTutorial.TutorialState, WeeklyChallengesEventPopupRequest>(
        dependencies, dependencies.Game.WeeklyChallengesEventManager)
{
    // The numbers are sent to analytics, so they must not change.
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

    public ILocalizedString EventTitle => Game.WeeklyChallengesEventManager.CurrentEvent?.Title ?? Localization.Key("laps_name");
}

public sealed class WeeklyChallengesEventPopupTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<WeeklyChallengesEventPopupTutorial, WeeklyChallengesEventPopupTutorial.TutorialState>(dependencies)
{
    private static readonly ILocalizedString Juna = Localization.Key("character_juna");

    protected override CharacterType Character => CharacterType.WeeklyChallengesEvent;

    // The popup itself shows the character in the same position.
    protected override AdvisorPositionType GetAdvisorPositionForState(WeeklyChallengesEventPopupTutorial.TutorialState state) =>
        AdvisorPositionType.Left;

    protected override bool CanShowState(WeeklyChallengesEventPopupTutorial.TutorialState state) => CanShowOnIsland
        && (state is WeeklyChallengesEventPopupTutorial.TutorialState.OpenPopup ? TopPopup == null : TopPopup is WeeklyChallengesEventPopup);

    protected override void ShowState(WeeklyChallengesEventPopupTutorial.TutorialState state)
    {
        var popup = TopPopup as WeeklyChallengesEventPopup;
        switch (state)
        {
            case WeeklyChallengesEventPopupTutorial.TutorialState.OpenPopup:
                PointTo(Find<WeeklyChallengesEventButton>());
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.GreetingsText:
                Tell(Format("tutorial.challenges_event.greeting_body", Juna, Tutorial.EventTitle), Thanks());
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.ShowWeeklyRewardText:
                PointTo(popup!.WeeklyRewardTutorialMaskArea, canClickInside: false);
                Explain("tutorial_challenges_event_rare_reward", "tutorial.weekly_challenges.show_reward_button");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.ShowTasksText:
                Frame(popup!.TasksTutorialMaskArea);
                Explain("tutorial.weekly_challenges.show_tasks_body", "cool");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.SkipTasksText:
                if (popup!.GetSkipTasksTutorialMaskArea() is { } skip)
                    PointTo(skip, canClickInside: false);
                Explain("tutorial.weekly_challenges.skip_tasks_body", "ah_i_see");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.TasksRewardText:
                PointTo(popup!.ProgressTutorialMaskArea, canClickInside: false);
                Explain("tutorial_challenges_event_progress_bar", "got_it");
                break;
            case WeeklyChallengesEventPopupTutorial.TutorialState.FinishText:
                Tell("tutorial.weekly_challenges.finish_body", Thanks());
                break;
            default:
                Log.Error($"Tutorial state {state} could not be handled.");
                break;
        }
    }

    private static UIText Thanks() => new(Localization.Format(Localization.Key("thanks_character"), Juna));
}
