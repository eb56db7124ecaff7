using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Quests;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Somebody who plays the real game with its own calls, as taps and popups make them. What all players do alike is here: the first steps,
/// and taking what the town has earned. What they spend it on makes them different.
/// </summary>
public abstract partial class Player
{
    /// <summary>What he writes down when a day's list is done.</summary>
    public const string AllQuestsOfADay = "Dot's List";

    // What Ottilie asks for in the first minutes.
    private static readonly (string Building, double Minute)[] FirstSteps =
        [("cottage", 0.7), ("cornerCafe", 2.2), ("postOffice", 3), ("flowerBed", 5)];

    private readonly SimulatedGame _game;
    private readonly Diary _diary;
    private readonly DateTime _start;
    private readonly Queue<(DateTime Time, long Earned)> _earnings = [];
    private int _firstStepsDone;

    protected Player(SimulatedGame game, Diary diary)
    {
        _game = game;
        _diary = diary;
        _start = game.Now;
    }

    /// <summary>All cash since the beginning of the game.</summary>
    public long CashEarned => Cash + Session.Balance.GetTotalSpent(CurrencyType.Cash);

    /// <summary>The quests of the day whose reward he took, since the beginning of the game.</summary>
    public int DailyQuestsDone { get; private set; }

    protected GameSession Session => _game.Session;

    protected BuildingPropertiesList Buildings => Session.Properties.BuildingPropertiesList;

    protected IEnumerable<Island> Islands => Session.IslandsManager.Islands.Where(island => island.IsActive);

    /// <summary>Where he looks after things.</summary>
    protected virtual IEnumerable<TownIsland> Towns => Islands;

    /// <summary>Whether he begins as Ottilie wants it.</summary>
    protected virtual bool IsBeginner => true;

    protected long Cash => Session.Balance.GetValue(CurrencyType.Cash);

    /// <summary>The cash that came in within the last day.</summary>
    protected long DailyIncome => CashEarned - _earnings.Peek().Earned;

    /// <summary>Null for somebody who watches no films.</summary>
    public virtual FilmViewer? Viewer => null;

    /// <summary>What he does in a few seconds.</summary>
    public void Act()
    {
        Session.Ads.AdProviderPool.VideoPlayer = Viewer;
        RememberEarnings();
        AnswerPopups();
        ListenToAdvisor();
        foreach (var island in Towns)
            LookAfter(island);
        CollectLevels();
        CollectQuests();
        if (!IsBeginner || _firstStepsDone == FirstSteps.Length)
            Spend();
        else
            TakeFirstStep();
        AnswerPopups();
    }

    protected abstract void Spend();

    /// <inheritdoc cref="Diary.Note"/>
    protected void Note(string what, string detail = "") => _diary.Note(_game.Now, what, detail);

    // He reads everything. What he is asked to do then, he does anyway when its time has come; beyond the first steps nobody has to wait for it.
    private void ListenToAdvisor()
    {
        const int MostTexts = 10;
        var tutorials = Session.Get<TutorialManager>();
        for (var text = 0; text < MostTexts; text++)
            tutorials.ActiveTutorial?.TextDismissed();
        if (tutorials.InitialTutorialFinished && tutorials.HasActiveTutorial)
            tutorials.QuitTutorial();
        Session.Get<DialogManager>().ActiveDialog?.SkipDialog();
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
        var quests = Session.Get<QuestsManager>();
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

    private void LookAfter(TownIsland island)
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
