using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>
/// One week of challenges, three at a time. Each pays laps, and the player wins a building for enough laps. The event is over when the
/// player has collected the building.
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

    private readonly Game _game;
    private readonly WeelklyChallengesEventProgressTracker _progressTracker;
    private readonly WeeklyChallengesPool _pool;
    private readonly List<WeeklyChallengeSlot> _challengeSlots;
    private bool _hasCollectedReward;

    public WeeklyChallengesEvent(StorageDictionary storage, WeeklyChallengesLiveOpsEvent liveOpsEvent, Game game)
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
        RequiresAttention = game.GameStats.IsFirstSessionOfDay || HasRewards;
    }

    public event Action<bool>? RequiresAttentionChangedEvent;

    /// <summary>Raised when the player has more laps.</summary>
    public event Action? ScoreChangedEvent;

    public IReadOnlyList<WeeklyChallengeSlot> ChallengeSlots => _challengeSlots;

    public long Target => Properties.Target;

    /// <summary>The number of laps that the player has.</summary>
    public long Progress => _progressTracker.Progress;

    /// <summary>Whether the player has enough laps for the building.</summary>
    public bool IsWon => Progress >= Target;

    /// <summary>The progress as a share of the target. More than 1 if the player has more laps than needed.</summary>
    public float ProgressPercentage => Progress / (float)Target;

    /// <summary>Whether the player has won the building, but not received it yet.</summary>
    public bool HasPendingReward => IsWon && !_hasCollectedReward;

    /// <summary>The progress that the player has seen in the popup, as a share of the target.</summary>
    public float LastShownProgressPercentage { get; private set; }

    public long LastShownProgress => Math.Min((long)(LastShownProgressPercentage * Target), Progress);

    /// <summary>Whether the HUD button has a badge, because the player can collect something or a new day has begun.</summary>
    public bool RequiresAttention { get; private set; }

    protected override bool CanEndAfterExpire => true;

    private bool HasRewards => IsWon || _challengeSlots.Exists(slot => slot.CurrentChallenge?.State == QuestState.Achieved);

    public void OpenEventPopup()
    {
        if (CurrentState is GameplayEventState.Enabled)
            _game.PopupManager.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(this));
    }

    /// <summary>Hides the badge, because the player has opened the popup.</summary>
    public void ResetRequireAttention() => SetRequiresAttention(false);

    /// <summary>Stores the progress that the player has seen. It never falls.</summary>
    public void SetLastShowProgress(float shownPercentage) =>
        LastShownProgressPercentage = Math.Max(LastShownProgressPercentage, shownPercentage);

    public override void Release()
    {
        base.Release();
        _progressTracker.ProgressChangedEvent -= OnProgressChanged;
        _progressTracker.Release();
        ReleaseSlots();
    }

    /// <summary>Removes all slots, and discards their challenges.</summary>
    public void ClearChallengeSlots()
    {
        _challengeSlots.ForEach(static slot => slot.DiscardChallenge());
        ReleaseSlots();
        _challengeSlots.Clear();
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

        // The game was closed before the player collected the building.
        if (_hasCollectedReward)
            End();
        else
            TryEarnReward();
    }

    protected override void EnterExpiredState()
    {
    }

    protected override void EnterEndedState()
    {
    }

    private WeeklyChallengeSlot CreateSlot(StorageDictionary storage) => new(
        storage, _game.GameRoutineRunner, _pool, () => !IsWon && !IsExpired, LiveOpsEvent, _game.VideoAdsManager);

    private void ReleaseSlots()
    {
        foreach (var slot in _challengeSlots)
        {
            slot.ChallengeStateChangedEvent -= OnChallengeStateChanged;
            slot.Release();
        }
    }

    private void OnProgressChanged()
    {
        CheckRequiresAttention();
        TryEarnReward();
        ScoreChangedEvent?.Invoke();
    }

    private void OnChallengeStateChanged(QuestState previous, QuestState state)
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
        if (!HasPendingReward)
            return;
        _hasCollectedReward = true;
        var reward = new Reward(Properties.BuildingReward);
        LiveOpsAnalyticsEvents.RewardCollected(LiveOpsEvent, $"{reward}");
        _game.Get<UncollectedRewards>().Give(
            reward, CurrenciesEarnedReason.WeeklyChallengesEventWeek, BuildingObtainSource.WeeklyChallengesEvent, onCollect: End);
    }
}
