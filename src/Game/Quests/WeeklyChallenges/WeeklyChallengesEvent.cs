/*
 * Carries a week of challenges from stored state to the handing over of its building. The
 * constructor restores the tracker, the pool and the slots, and entering the enabled state
 * subscribes to them and starts the slots. From then on tracker changes arrive in
 * OnProgressChanged, which updates the attention flag, tries to hand out the reward and tells
 * listeners. Collecting the reward sets a flag that is stored with the rest and ends the event.
 * Serialize writes what the constructor reads, under the same keys, so the two must change
 * together.
 */
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// One week of challenges, three at a time. Each pays laps, and enough laps win a building, which ends the week. Who has won it gets it
/// even when the time is over.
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
    private ReceiveRewardPopupRequest? _rewardRequest;

    public WeeklyChallengesEvent(StorageDictionary storage, WeeklyChallengesLiveOpsEvent liveOpsEvent, Core.Game game)
        : base(storage, liveOpsEvent, game.Balance, CurrencyType.WeeklyChallengeEventScore)
    {
        // The game, the tracker and the pool must be assigned before any slot is made, because
        // CreateSlot hands the pool on and gives each slot a check that reads the tracker.
        _game = game;
        _progressTracker = new WeelklyChallengesEventProgressTracker(storage.GetStorageDict(ProgressTrackerKey), game.Balance);
        _pool = new WeeklyChallengesPool(storage.GetStorageDict(WeeklyChallengesPoolKey), new QuestFactory(game), Properties, liveOpsEvent);
        _challengeSlots = storage.GetModels(ChallengeSlotsKey, CreateSlot);
        // Slots from storage are kept and only the shortfall is filled with empty ones: one stored
        // slot gets two new ones, a first run gets three.
        while (_challengeSlots.Count < ChallengeCount)
            _challengeSlots.Add(CreateSlot(new StorageDictionary()));
        _hasCollectedReward = storage.Get(HasCollectedRewardKey, false);
        LastShownProgressPercentage = storage.Get(LastShownPercentageKey, 0f);
        // The first session of a day raises the flag even if it was stored as false.
        RequiresAttention = storage.Get(RequiresAttentionKey, false) || game.GameStats.IsFirstSessionOfDay;
    }

    public event Action? ScoreChangedEvent;

    public event Action<bool>? RequiresAttentionChangedEvent;

    public IReadOnlyList<WeeklyChallengeSlot> ChallengeSlots => _challengeSlots;

    public long Target => Properties.Target;

    /// <summary>The laps so far.</summary>
    public long Progress => _progressTracker.Progress;

    /// <summary>Whether the building is won and not yet taken.</summary>
    public bool HasPendingReward => !_hasCollectedReward && Progress >= Target;

    /// <summary>How far the player has seen himself run.</summary>
    public float LastShownProgressPercentage { get; private set; }

    /// <summary>
    /// Share times target, rounded down and capped at the real progress: with a target of 200, a
    /// share of 0.25 gives 50, but only 40 if the player has 40 laps.
    /// </summary>
    public long LastShownProgress => Math.Min((long)(LastShownProgressPercentage * Target), Progress);

    /// <summary>Whether there is something to take, or a new day to look at.</summary>
    public bool RequiresAttention { get; private set; }

    /// <summary>
    /// A won building that is not yet collected holds the event open after its time is up.
    /// OnRewardCollected lifts this.
    /// </summary>
    protected override bool CanEndAfterExpire => !HasPendingReward;

    /// <summary>The player has seen everything.</summary>
    public void ResetRequireAttention() => SetRequiresAttention(false);

    /// <summary>Never goes back.</summary>
    public void SetLastShowProgress(float shownPercentage) =>
        LastShownProgressPercentage = Math.Max(LastShownProgressPercentage, shownPercentage);

    /// <summary>Hands over the building, if it is won. Whoever rebuilds the scene forgets popups, and asks again.</summary>
    public void TryEarnReward()
    {
        if (Progress < Target)
            return;
        // Collected but still running, as when the state was stored between collecting and ending:
        // only the end is left to do.
        if (_hasCollectedReward)
        {
            End();
            return;
        }
        // This method is called on every progress change and on entering a state, so a request
        // that still stands must not be doubled.
        if (_game.PopupManager.IsPopupRequested(_rewardRequest))
            return;
        _rewardRequest = new ReceiveRewardPopupRequest(
            new Reward(Properties.BuildingReward), CurrenciesEarnedReason.WeeklyChallengesEventWeek,
            BuildingObtainSource.WeeklyChallengesEvent, Localization.Key("laps_won"), onCollect: OnRewardCollected);
        _game.PopupManager.RequestSinglePopup(_rewardRequest);
    }

    public override void Release()
    {
        base.Release();
        // Removing a handler that was never added does nothing, so this also works for an event
        // that was never enabled.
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
        // Handlers are attached before Start, so that a change raised while a slot starts is not
        // missed.
        _progressTracker.ProgressChangedEvent += OnProgressChanged;
        foreach (var slot in _challengeSlots)
        {
            slot.ChallengeStateChangedEvent += OnChallengeStateChanged;
            slot.Start();
        }
        // The target may have been reached in an earlier session, in which case no progress change
        // would come to trigger the reward.
        TryEarnReward();
    }

    // What was won before still waits.
    protected override void EnterExpiredState() => TryEarnReward();

    protected override void EnterEndedState()
    {
    }

    /// <summary>
    /// The slot gets a function and not a value, so it sees the progress of the moment it asks:
    /// true below the target, false once the building is won.
    /// </summary>
    private WeeklyChallengeSlot CreateSlot(StorageDictionary storage) => new(
        storage, _game.GameRoutineRunner, _pool, () => Progress < Target, LiveOpsEvent, _game.VideoAdsManager);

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

    /// <summary>
    /// Works the flag out afresh and raises the event only if it differs. A flag set merely for a
    /// new day is therefore cleared by the next progress change if nothing waits to be taken.
    /// </summary>
    private void CheckRequiresAttention()
    {
        var isRequired = CurrentState != GameplayEventState.Ended
            && (HasPendingReward || _challengeSlots.Exists(slot => slot.CurrentChallenge?.State == QuestState.Achieved));
        if (isRequired != RequiresAttention)
            SetRequiresAttention(isRequired);
    }

    /// <summary>
    /// Raises the event even if the value stays the same; callers that care compare first.
    /// </summary>
    private void SetRequiresAttention(bool isRequired)
    {
        RequiresAttention = isRequired;
        RequiresAttentionChangedEvent?.Invoke(isRequired);
    }

    private void OnRewardCollected(Reward reward)
    {
        // Must be set before End, since a pending reward makes CanEndAfterExpire false.
        _hasCollectedReward = true;
        LiveOpsAnalyticsEvents.RewardCollected(LiveOpsEvent, $"{reward}");
        End();
    }
}
