using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>
/// One week of challenges, three at a time. Each pays laps, and enough laps win a building. The week ends when the player has seen that.
/// </summary>
public sealed class WeeklyChallengesEvent : GameplayEvent<WeeklyChallengesLiveOpsEvent, WeeklyChallengesEventProperties, WeeklyChallengesEventAssets>
{
    public const int ChallengeCount = 3;

    private const string ChallengeSlotsKey = "ChallengeSlots";
    private const string WeeklyChallengesPoolKey = "WeeklyChallengesPool";
    private const string RequiresAttentionKey = "RequiresAttention";
    private const string CurrentProgressKey = "CurrentProgress";
    private const string HasCollectedRewardKey = "HasCollectedReward";
    private const string LastShownPercentageKey = "LastShownPercentage";
    private const string ProgressTrackerKey = "ProgressTracker";

    private readonly Core.Game _game;
    private readonly WeelklyChallengesEventProgressTracker _progressTracker;
    private readonly WeeklyChallengesPool _pool;
    private readonly List<WeeklyChallengeSlot> _challengeSlots;
    private bool _hasCollectedReward;

    public WeeklyChallengesEvent(StorageDictionary storage, WeeklyChallengesLiveOpsEvent liveOpsEvent, Core.Game game)
        : base(storage, liveOpsEvent, game.Balance, CurrencyType.WeeklyChallengeEventScore)
    {
        _game = game;
        _progressTracker = new WeelklyChallengesEventProgressTracker(storage.GetStorageDict(ProgressTrackerKey), game.Balance);
        _pool = new WeeklyChallengesPool(storage.GetStorageDict(WeeklyChallengesPoolKey), new QuestFactory(game), Properties, liveOpsEvent);
        _challengeSlots = storage.GetModels(ChallengeSlotsKey, CreateSlot);
        while (_challengeSlots.Count < ChallengeCount)
            _challengeSlots.Add(CreateSlot(new StorageDictionary()));
        _hasCollectedReward = storage.Get(HasCollectedRewardKey, false);
        LastShownProgressPercentage = storage.Get(LastShownPercentageKey, 0f);
        RequiresAttention = storage.Get(RequiresAttentionKey, false) || game.GameStats.IsFirstSessionOfDay || HasRewards;
    }

    public event Action? ScoreChangedEvent;

    public event Action<bool>? RequiresAttentionChangedEvent;

    public IReadOnlyList<WeeklyChallengeSlot> ChallengeSlots => _challengeSlots;

    public long Target => Properties.Target;

    /// <summary>The laps so far.</summary>
    public long Progress => _progressTracker.Progress;

    /// <summary>Whether the building is won.</summary>
    public bool IsWon => Progress >= Target;

    /// <summary>How far the player has seen himself run.</summary>
    public float LastShownProgressPercentage { get; private set; }

    public long LastShownProgress => Math.Min((long)(LastShownProgressPercentage * Target), Progress);

    /// <summary>Whether there is something to take, or a new day to look at.</summary>
    public bool RequiresAttention { get; private set; }

    protected override bool CanEndAfterExpire => true;

    private bool HasRewards => IsWon || _challengeSlots.Exists(slot => slot.CurrentChallenge?.State == QuestState.Achieved);

    public void OpenEventPopup()
    {
        if (CurrentState is GameplayEventState.Enabled)
            _game.PopupManager.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(this));
    }

    /// <summary>The player has seen everything, also what he leaves untaken.</summary>
    public void ResetRequireAttention() => SetRequiresAttention(false);

    /// <summary>Never goes back.</summary>
    public void SetLastShowProgress(float shownPercentage) =>
        LastShownProgressPercentage = Math.Max(LastShownProgressPercentage, shownPercentage);

    /// <summary>The player has seen how far he is. A week that is won has nothing more for him than what is done.</summary>
    public void Leave()
    {
        if (!_hasCollectedReward)
            return;
        CollectAll();
        End();
    }

    public override void Release()
    {
        base.Release();
        _progressTracker.ProgressChangedEvent -= OnProgressChanged;
        _progressTracker.Release();
        foreach (var slot in _challengeSlots)
        {
            slot.ChallengeStateChangedEvent -= OnChallengeStateChanged;
            slot.Release();
        }
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(ChallengeSlotsKey, _challengeSlots);
        storage.Set(WeeklyChallengesPoolKey, _pool);
        storage.Set(RequiresAttentionKey, RequiresAttention);
        storage.Set(CurrentProgressKey, Progress);
        storage.Set(HasCollectedRewardKey, _hasCollectedReward);
        storage.Set(LastShownPercentageKey, LastShownProgressPercentage);
        storage.Set(ProgressTrackerKey, _progressTracker);
        return storage;
    }

    protected override void EnterEnabledState()
    {
        _progressTracker.ProgressChangedEvent += OnProgressChanged;
        foreach (var slot in _challengeSlots)
        {
            slot.ChallengeStateChangedEvent += OnChallengeStateChanged;
            slot.Start();
        }
        Leave();
        TryEarnReward();
    }

    protected override void EnterExpiredState()
    {
        CollectAll();
        if (IsWon)
            TryEarnReward();
        else
            LiveOpsEvent.KeepResult(Progress);
    }

    protected override void EnterEndedState()
    {
    }

    private WeeklyChallengeSlot CreateSlot(StorageDictionary storage) => new(
        storage, _game.GameRoutineRunner, _pool, () => !IsWon && !IsExpired, LiveOpsEvent, _game.VideoAdsManager);

    // What is done counts, whether the player has taken it or not.
    private void CollectAll()
    {
        foreach (var slot in _challengeSlots)
            slot.CurrentChallenge?.Collect();
    }

    private void OnProgressChanged()
    {
        CheckRequiresAttention();
        TryEarnReward();
        ScoreChangedEvent?.Invoke();
    }

    private void OnChallengeStateChanged(QuestState state)
    {
        if (state == QuestState.Achieved)
            SetRequiresAttention(true);
    }

    private void CheckRequiresAttention()
    {
        var isRequired = CurrentState != GameplayEventState.Ended && HasRewards;
        if (isRequired != RequiresAttention)
            SetRequiresAttention(isRequired);
    }

    private void SetRequiresAttention(bool isRequired)
    {
        RequiresAttention = isRequired;
        RequiresAttentionChangedEvent?.Invoke(isRequired);
    }

    private void TryEarnReward()
    {
        if (!IsWon || _hasCollectedReward)
            return;
        _hasCollectedReward = true;
        var reward = new Reward(Properties.BuildingReward);
        LiveOpsAnalyticsEvents.RewardCollected(LiveOpsEvent, $"{reward}");
        _game.Get<UncollectedRewards>().Give(
            reward, CurrenciesEarnedReason.WeeklyChallengesEventWeek, BuildingObtainSource.WeeklyChallengesEvent, "laps_won");
    }
}
