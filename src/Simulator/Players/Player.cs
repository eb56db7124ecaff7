using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Quests;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// A simulated player, who plays the real game with the same calls as clicks and popups. This class contains what all players have in
/// common: the first steps, and collecting what the town has earned. They differ in how they spend it.
/// </summary>
public abstract partial class Player
{
    /// <summary>The entry in the action log for finishing all quests of a day.</summary>
    public const string AllQuestsOfADay = "Dot's List";

    // The buildings that the tutorial requests in the first minutes, and when the player constructs them.
    private static readonly (string Building, double Minute)[] FirstSteps =
        [("cottage", 0.7), ("cornerCafe", 2.2), ("postOffice", 3), ("flowerBed", 5)];

    private readonly SimulatedGame _game;
    private readonly ActionLog _log;
    private readonly DateTime _start;
    private readonly Queue<(DateTime Time, long Earned)> _earnings = [];
    private int _firstStepsDone;

    protected Player(SimulatedGame game, ActionLog log)
    {
        _game = game;
        _log = log;
        _start = game.Now;
    }

    /// <summary>All cash that was earned since the beginning of the game.</summary>
    public long CashEarned => Cash + Session.Balance.GetTotalSpent(CurrencyType.Cash);

    /// <summary>The number of daily quests whose reward was collected since the beginning of the game.</summary>
    public int DailyQuestsDone { get; private set; }

    protected GameSession Session => _game.Session;

    protected BuildingPropertiesList Buildings => Session.Properties.BuildingPropertiesList;

    protected IEnumerable<Island> Islands => Session.IslandsManager.Islands.Where(island => island.IsActive);

    /// <summary>The islands on which the player collects profit and finishes constructions.</summary>
    protected virtual IEnumerable<TownIsland> Towns => Islands;

    /// <summary>Whether the player begins with the steps that the tutorial requests.</summary>
    protected virtual bool IsBeginner => true;

    protected long Cash => Session.Balance.GetValue(CurrencyType.Cash);

    /// <summary>The cash that was earned within the last day.</summary>
    protected long DailyIncome => CashEarned - _earnings.Peek().Earned;

    /// <summary>Watches videos for the player; null if they don't watch any.</summary>
    public virtual SimulatedAdProvider? Viewer => null;

    /// <summary>Does what a player does in a few seconds.</summary>
    public void Act()
    {
        Session.Ads.BuiltInAds.VideoPlayer = Viewer;
        RememberEarnings();
        AnswerPopups();
        ReadTutorials();
        foreach (var island in Towns)
            CollectAndFinish(island);
        CollectLevels();
        CollectQuests();
        if (!IsBeginner || _firstStepsDone == FirstSteps.Length)
            Spend();
        else
            TakeFirstStep();
        AnswerPopups();
    }

    protected abstract void Spend();

    /// <inheritdoc cref="ActionLog.Note"/>
    protected void Note(string what, string detail = "") => _log.Note(_game.Now, what, detail);

    // Reads all texts. The player does what the first tutorial requests at fixed times anyway, and quits all later tutorials.
    private void ReadTutorials()
    {
        const int MaxTexts = 10;
        var tutorials = Session.TutorialManager;
        for (var text = 0; text < MaxTexts; text++)
            tutorials.ActiveTutorial?.TextDismissed();
        if (tutorials.InitialTutorialFinished && tutorials.HasActiveTutorial)
            tutorials.QuitTutorial();
        Session.DialogManager.ActiveDialog?.SkipDialog();
        AnswerPopups();
    }

    private void RememberEarnings()
    {
        _earnings.Enqueue((_game.Now, CashEarned));
        while (_earnings.Peek().Time < _game.Now.AddDays(-1))
            _earnings.Dequeue();
    }

    private void CollectLevels()
    {
        while (Session.XPLevel.LastRewardedLevel < Session.XPLevel.Level)
        {
            var level = Session.XPLevel.LastRewardedLevel + 1;
            Session.XPLevel.EarnLevelUpReward(level, () => Note($"level {level}"));
            AnswerPopups();
        }
    }

    private void CollectQuests()
    {
        var quests = Session.QuestsManager;
        foreach (var quest in quests.DailyQuestsManager.DailyQuests.Where(quest => quest.State is QuestState.Achieved).ToList())
        {
            Double(quest.Reward);
            quest.Collect();
            DailyQuestsDone++;
        }
        if (quests.DailyQuestsManager.AllDailyQuestsQuest is { State: QuestState.Achieved } all)
        {
            Double(all.Reward);
            all.Collect();
            Note(AllQuestsOfADay);
        }
        foreach (var quest in quests.OngoingQuestsManager.OngoingQuests.Where(quest => quest.State is QuestState.Achieved))
        {
            Note(quest.Identifier, $" {quest.TargetAmount}");
            quest.Collect();
        }
    }

    private static void Double(VideoMultipliedReward reward)
    {
        if (!reward.IsMultiplied && reward.VideoAdsManager.IsReady)
            reward.MultiplyWithVideo();
    }

    private void TakeFirstStep()
    {
        var (building, minute) = FirstSteps[_firstStepsDone];
        if ((_game.Now - _start).TotalMinutes >= minute && TryBuild(Islands.First(), Buildings.GetBuildingProperties(building)!))
            _firstStepsDone++;
    }

    private void CollectAndFinish(TownIsland island)
    {
        foreach (var building in island.GridObjectCollection.Buildings)
        {
            if (building.State is BuildingState.WaitingForConstructionFinish)
                building.OnPressed();
            while (building is CommercialBuilding { ProfitCollectBehaviour.CanCollect: true, IsUpgrading: false })
                building.OnPressed();
        }
        foreach (var walker in island.WalkerSpawnerManager.FindWalkers(walker => walker.IsClickable))
        {
            walker.WalkerBalloon!.Shown();
            walker.OnClicked();
        }
        foreach (var block in island.ExpansionManager.AllExpansionBlocks)
        {
            if (block is not { Unlocked: true, Chest: { } chest })
                continue;
            chest.OnPressed();
            chest.EarnRewardWithPopup();
            Note("a chest");
        }
        AnswerPopups();
    }
}
