using Harborside.Game.Core;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Quests;

public sealed class UncollectedQuestsTutorialTests
{
    [Fact]
    public void Returning_player_is_led_to_an_uncollected_reward()
    {
        using var time = new TestTime();
        var model = new Model();
        model.StartGame();
        TestTutorials.SkipBeginning(model.Game!);
        for (var profit = 0; profit < 50; profit++)
            model.Game!.GameStats.ProfitCollected();
        model.StorageController.Save();

        time.Restart(TimeSpan.FromHours(1));
        model = new Model();
        model.StartGame();
        var (game, tutorials) = (model.Game!, model.Game!.TutorialManager);
        game.PopupManager.CloseAllPopups();
        game.IslandsManager.OpenIsland(IslandId.IslandA);
        var tutorial = tutorials.All.OfType<UncollectedQuestsTutorial>().Single();
        tutorials.Start(tutorial);
        game.PopupManager.RequestSinglePopup(new OngoingQuestsPopupRequest());
        Assert.Equal(UncollectedQuestsTutorial.TutorialState.CollectQuest, tutorial.CurrentState);
        game.PopupManager.CloseAllPopups();
        Assert.Equal(UncollectedQuestsTutorial.TutorialState.OpenQuestsPopup, tutorial.CurrentState);

        game.QuestsManager.OngoingQuestsManager.OngoingQuests.Single(quest => quest.QuestType is QuestType.Collect).Collect();
        Assert.True(tutorial.IsCompleted);
        Assert.NotSame(tutorial, tutorials.ActiveTutorial);
    }
}
