using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Quests;

public sealed class QuestPopupTests
{
    [Fact]
    public void Rewards_are_collected_with_the_mouse()
    {
        using var stage = new PopupStage();
        var quests = stage.Game.QuestsManager.DailyQuestsManager;
        for (var time = GetTarget(QuestType.Collect); time > 0; time--)
            stage.Game.GameStats.ProfitCollected();
        BuildRoads(stage, GetTarget(QuestType.BuildRoads));
        var button = stage.FindHUDPart<HUDDailyQuestsButton>();
        Assert.True(button.Badge.Object.IsActive);
        stage.Game.Balance.EarnCurrencies(Currency.SilverKeyCurrency(12), CurrenciesEarnedReason.UnitTest);
        stage.Game.Balance.EarnCurrencies(Currency.TokenCurrency(3), CurrenciesEarnedReason.UnitTest);
        stage.Window.Show("quests-hud");
        stage.Window.Press(button.Button);
        stage.Window.Frames(30);
        var popup = Assert.IsType<DailyQuestsPopup>(stage.View.TopPopup);
        var claimed = popup.DailyQuestItems.ToList().FindIndex(item => item.ClaimButton.Object.IsActive);
        var reward = quests.DailyQuests[claimed].Reward.Currency;
        var held = stage.Game.Balance.GetValue(reward.ToCurrencyType());
        stage.Window.Press(popup.DailyQuestItems[claimed].ClaimButton);
        stage.Window.Frames(60);
        Assert.True(quests.DailyQuests[claimed].IsOpened);
        stage.Window.Press(Assert.IsType<CollectVideoMultipliedRewardPopup>(stage.View.TopPopup).CollectButton);
        stage.Window.Frames(90);
        stage.Window.Picture("quests-star");
        Assert.Equal((1, reward.Value), (quests.AllDailyQuestsQuest.Progress, stage.Game.Balance.GetValue(reward.ToCurrencyType()) - held));

        CollectNext();
        Assert.Same(popup, stage.View.TopPopup);
        Assert.Equal(2, quests.AllDailyQuestsQuest.Progress);
        Assert.False(button.Badge.Object.IsActive);

        // The last quest completes the one for all quests of the day.
        var cottage = stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        for (var building = GetTarget(QuestType.BuildingConstruct); building > 0; building--)
            stage.Game.GameStats.BuildingAdded(cottage, []);
        stage.Window.Frames(60);
        CollectNext();
        CollectNext();
        Assert.Equal(QuestState.Completed, quests.AllDailyQuestsQuest.State);

        void CollectNext()
        {
            stage.Window.Press(popup.Object.GetInChildren<QuestItemBaseView>().Single(item => item.ClaimButton.Object.IsActiveInScene).ClaimButton);
            stage.Window.Frames(60);
            stage.Window.Press(Assert.IsType<CollectVideoMultipliedRewardPopup>(stage.View.TopPopup).CollectButton);
            stage.Window.Frames(150);
        }

        long GetTarget(QuestType type) => quests.DailyQuests.Single(quest => quest.QuestType == type).TargetAmount;
    }

    [Fact]
    public void Further_clicks_after_collecting_a_reward_do_not_close_the_list()
    {
        using var stage = new PopupStage();
        var quest = stage.Game.QuestsManager.OngoingQuestsManager.OngoingQuests.First(quest => quest.QuestType is QuestType.Collect)!;
        Polling.Until(() => quest.State is not QuestState.InProgress, stage.Game.GameStats.ProfitCollected);
        stage.Popups.RequestSinglePopup(new OngoingQuestsPopupRequest());
        stage.Window.Frames(60);
        var popup = Assert.IsType<OngoingQuestsPopup>(stage.View.TopPopup);
        var item = popup.GetFirstCollectableQuestItem()!;
        stage.Window.Press(item.ClaimButton);
        Assert.Equal(QuestState.InProgress, quest.State);
        for (var click = 0; click < 3; click++, stage.Window.Frames(60))
            stage.Window.Press(item.ClaimButton);
        Assert.Same(popup, stage.View.TopPopup);
        stage.Window.Picture("quests-next");
    }

    private static void BuildRoads(PopupStage stage, long tiles)
    {
        var island = stage.Game.IslandsManager.Islands[0];
        var land = island.ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).SelectMany(block => block.BuildableIndices);
        island.RoadBuilder.StartProcess(RoadType.Road);
        foreach (var index in land.Where(index => index.V % 2 == 0).Take((int)tiles))
            island.RoadBuilder.CurrentProcess!.PlaceRoad(index, canRotate: false, canRemove: false);
        island.RoadBuilder.CurrentProcess!.ApplyRoads();
        stage.Popups.CloseAllPopups(instant: true);
    }

    [Fact]
    public void Task_of_each_quest_fits_into_its_row_in_every_language()
    {
        using var stage = new PopupStage();
        var (row, factory) = (new QuestItemView(stage.Game), new QuestFactory(stage.Game));
        stage.Window.Put(row, 0, 0, Build.Medium - (2 * Build.Edge), QuestItemView.Height);
        foreach (var quest in stage.Game.Properties.QuestsManagerProperties.DailyQuests)
        {
            row.Initialize(factory.CreateDailyQuest(new StorageDictionary(), quest, QuestProgressOriginType.Current)!);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Window.Show($"quest-{quest.Identifier}-{culture.Identifier}");
                stage.Window.AssertTextsFit();
            }
        }
    }
}
