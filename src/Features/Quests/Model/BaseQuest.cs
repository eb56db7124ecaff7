using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Base of all quests. The player raises a statistic by an amount and then collects a reward. An achieved quest stays achieved until the
/// reward is collected, even if the statistic falls.
/// </summary>
public abstract class BaseQuest<TProperties, TTarget> : IQuest, IStorable
    where TProperties : QuestProperties
    where TTarget : QuestTarget
{
    private const string ProgressorKey = "Progressor";
    private const string TargetKey = "Target";
    private const string IsAchievedKey = "IsAchieved";
    private const string IsOpenedKey = "IsOpened";

    private readonly QuestProgressor _progressor;
    private readonly QuestDescription _description;
    private readonly IQuestAnalytics _questAnalytics;
    private readonly ISales _sales;
    private readonly CurrenciesEarnedReason _earnReason;
    private bool _isAchieved;

    protected BaseQuest(
        StorageDictionary storage, TProperties properties, TTarget target, QuestProgressor progressor, QuestDescription description,
        IQuestAnalytics questAnalytics, Balance balance, ISales sales,
        CurrenciesEarnedReason earnReason)
    {
        Properties = properties;
        Target = target;
        _progressor = progressor;
        _description = description;
        _questAnalytics = questAnalytics;
        Balance = balance;
        _sales = sales;
        _earnReason = earnReason;
        _isAchieved = storage.Get(IsAchievedKey, false);
        IsOpened = storage.Get(IsOpenedKey, false);
        progressor.ProgressChangedEvent += OnProgressChanged;
        target.RewardChangedEvent += OnRewardChanged;
        State = DetermineState();
    }

    public event Action<QuestState, QuestState>? StateChangedEvent;

    public event Action<long, long>? ProgressChangedEvent;

    public event Action? RewardCollectedEvent;

    public event Action? RewardChangedEvent;

    public TProperties Properties { get; }

    public string Identifier => Properties.Identifier;

    public QuestType QuestType => Properties.QuestType;

    public QuestState State
    {
        get;
        private set
        {
            var previous = field;
            if (value == previous)
                return;
            field = value;
            if (value == QuestState.Achieved && !_isAchieved)
            {
                _isAchieved = true;
                _questAnalytics.QuestAchieved(Identifier, TargetAmount, Reward.Currency);
            }
            StateChangedEvent?.Invoke(previous, value);
        }
    }

    public ILocalizedString Description => _description.Translate(TargetAmount);

    public VideoMultipliedReward Reward => Target.Reward;

    /// <summary>Whether the player has reached the target, and can still collect the reward.</summary>
    public bool Achieved => _isAchieved || (!Target.Completed && _progressor.Progress >= TargetAmount);

    public long TargetAmount => Target.TargetAmount;

    public long Progress => _isAchieved ? TargetAmount : _progressor.Progress;

    public bool IsOpened { get; set; }

    public float ProgressPercent => _isAchieved ? 1 : Math.Clamp((float)_progressor.Progress / TargetAmount, 0, 1);

    protected TTarget Target { get; }

    protected Balance Balance { get; }

    public void Collect()
    {
        if (State == QuestState.Achieved)
            ForceCollect();
    }

    /// <summary>Pays the reward, whether or not the quest is achieved.</summary>
    public void ForceCollect()
    {
        var reward = EarnRewards();
        _questAnalytics.RewardCollected(Identifier, reward);
        RewardCollectedEvent?.Invoke();
        _isAchieved = false;
        State = QuestState.InProgress;
        State = DetermineState();
    }

    /// <summary>Pays a reward that the player has opened but not collected. If a video is running, the rest follows after it.</summary>
    public void CollectOpened()
    {
        if (!IsOpened || State != QuestState.Achieved)
            return;
        Reward.PayVideoBonusLater(bonus => Earn(bonus));
        ForceCollect();
    }

    /// <summary>Unsubscribes from everything that the quest listens to. Must be called before the quest is removed.</summary>
    public virtual void Release()
    {
        _progressor.ProgressChangedEvent -= OnProgressChanged;
        Target.RewardChangedEvent -= OnRewardChanged;
        _progressor.Release();
        Target.Release();
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(ProgressorKey, _progressor);
        storage.Set(TargetKey, Target);
        storage.Set(IsAchievedKey, _isAchieved);
        storage.Set(IsOpenedKey, IsOpened);
        return storage;
    }

    /// <summary>Pays the reward and returns the currencies that the player has received.</summary>
    protected virtual Currencies EarnRewards()
    {
        var currency = Target.Collect();
        var multiplier = currency.IsMatchingName(CurrencyType.XP) ? _sales.GetXPMultiplier() : 1;
        return new Currencies(Earn(currency * multiplier, multiplier));
    }

    protected Currency Earn(Currency currency, decimal multiplier = 1)
    {
        Balance.EarnCurrencies(
            currency, _earnReason, new FlyingCurrenciesData(this, (int)MathF.Round((float)multiplier), multiplier));
        return currency;
    }

    private QuestState DetermineState() =>
        Target.Completed ? QuestState.Completed : Achieved ? QuestState.Achieved : QuestState.InProgress;

    private void OnProgressChanged(long old, long progress)
    {
        State = DetermineState();
        ProgressChangedEvent?.Invoke(old, progress);
    }

    private void OnRewardChanged() => RewardChangedEvent?.Invoke();
}
