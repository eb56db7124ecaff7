using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A slot for one weekly challenge. If the player discards the challenge, the slot stays empty for a while.</summary>
public sealed class WeeklyChallengeSlot : IStorable
{
    private const string CurrentChallengeIdentifierKey = "CurrentChallengeIdentifier";
    private const string CurrentChallengeKey = "CurrentChallenge";
    private const string CooldownEndDateTimeKey = "CooldownEndDateTime";

    private readonly StorageDictionary _storage;
    private readonly RoutineRunner _routineRunner;
    private readonly WeeklyChallengesPool _pool;
    private readonly Func<bool> _canRefresh;
    private readonly LiveOpsEvent _liveOpsEvent;
    private DateTime? _cooldownEnd;
    private IEnumerator? _cooldownRoutine;

    /// <param name="canRefresh">Returns whether the slot may get a new challenge.</param>
    public WeeklyChallengeSlot(
        StorageDictionary storage, RoutineRunner routineRunner, WeeklyChallengesPool pool, Func<bool> canRefresh, LiveOpsEvent liveOpsEvent,
        BaseVideoAdsManager videoAdsManager)
    {
        _storage = storage;
        _routineRunner = routineRunner;
        _pool = pool;
        _canRefresh = canRefresh;
        _liveOpsEvent = liveOpsEvent;
        VideoAdsManager = videoAdsManager;
        if (storage.Contains(CooldownEndDateTimeKey))
            _cooldownEnd = AntiCheatDateTime.LimitEnd(storage.GetDateTime(CooldownEndDateTimeKey, default), pool.LongestCooldownHours * 3600);
        if (storage.Get(CurrentChallengeIdentifierKey, "") is not { Length: > 0 } identifier)
            return;
        if (pool.CreateChallenge(storage.GetStorageDict(CurrentChallengeKey), identifier) is { } challenge)
            SetChallenge(challenge);
        else
            pool.PushChallenge(identifier);
    }

    /// <summary>Raised when the slot has got another challenge, or has become empty.</summary>
    public event Action? ChallengeChangedEvent;

    /// <summary>Raised with the previous and the new state of the challenge.</summary>
    public event Action<QuestState, QuestState>? ChallengeStateChangedEvent;

    public BaseVideoAdsManager VideoAdsManager { get; }

    public WeeklyChallenge? CurrentChallenge { get; private set; }

    public bool IsOnCooldown => CurrentChallenge == null && _cooldownEnd > AntiCheatDateTime.UtcNow;

    /// <summary>How long the slot will stay empty if the player discards the challenge now.</summary>
    public TimeSpan NextCooldown => TimeSpan.FromHours(_pool.GetCooldownHours());

    public DateTime CooldownEndTime => _cooldownEnd ?? AntiCheatDateTime.UtcNow;

    /// <summary>Gets a challenge if the slot is empty, or waits until the cooldown is over.</summary>
    public void Start()
    {
        if (IsOnCooldown)
            StartCooldown();
        else if (CurrentChallenge == null)
            RefreshChallenge();
    }

    /// <summary>Removes the challenge because the player doesn't want it, and starts the cooldown.</summary>
    public void DiscardChallenge()
    {
        if (CurrentChallenge is not { } challenge)
            return;
        _cooldownEnd = AntiCheatDateTime.UtcNow + NextCooldown;
        _pool.PushChallenge(challenge.Identifier);
        LiveOpsAnalyticsEvents.ChallengeDiscarded(_liveOpsEvent, challenge.Identifier);
        ReleaseChallenge(challenge);
        CurrentChallenge = null;
        ChallengeChangedEvent?.Invoke();
        StartCooldown();
    }

    /// <summary>Lets the player pay to complete the challenge at once.</summary>
    public void TrySkipChallenge()
    {
        if (CurrentChallenge is { State: QuestState.InProgress } challenge)
            challenge.SkipChallenge();
    }

    /// <summary>Shows a video, after which the next challenge comes at once. Returns whether the video has started.</summary>
    public bool SpeedupCooldown()
    {
        if (!IsOnCooldown)
        {
            Log.Error("Cannot speedup weekly challenge slot cooldown");
            return false;
        }
        return VideoAdsManager.ShowAd(
            isWatched =>
            {
                if (isWatched)
                    EndCooldown();
            },
            VideoSource.WeeklyChallengeSpeedupCooldown);
    }

    /// <summary>Stops the cooldown and releases the challenge.</summary>
    public void Release()
    {
        StopCooldown();
        if (CurrentChallenge != null)
            ReleaseChallenge(CurrentChallenge);
    }

    public StorageDictionary Serialize()
    {
        _storage.SetOrRemove(CurrentChallengeIdentifierKey, CurrentChallenge?.Identifier);
        _storage.SetOrRemove(CurrentChallengeKey, CurrentChallenge);
        if (_cooldownEnd is { } end)
            _storage.SetDateTime(CooldownEndDateTimeKey, end);
        else
            _storage.Remove(CooldownEndDateTimeKey);
        return _storage;
    }

    private void SetChallenge(WeeklyChallenge challenge)
    {
        DiscardChallenge();
        StopCooldown();
        (CurrentChallenge, _cooldownEnd) = (challenge, null);
        challenge.StateChangedEvent += OnStateChanged;
        challenge.RewardCollectedEvent += RefreshChallenge;
    }

    private void RefreshChallenge()
    {
        if (!_canRefresh() || _pool.PopChallenge() is not { } challenge)
            return;
        SetChallenge(challenge);
        ChallengeChangedEvent?.Invoke();
    }

    private void StartCooldown()
    {
        StopCooldown();
        _cooldownRoutine = WaitForCooldown();
        _routineRunner.BeginRoutine(_cooldownRoutine);
    }

    private IEnumerator WaitForCooldown()
    {
        yield return new WaitUntilUTCDateTime(CooldownEndTime);
        _cooldownRoutine = null;
        EndCooldown();
    }

    private void EndCooldown()
    {
        if (CurrentChallenge != null)
            return;
        StopCooldown();
        _cooldownEnd = null;
        RefreshChallenge();
    }

    private void StopCooldown()
    {
        if (_cooldownRoutine != null)
            _routineRunner.HaltRoutine(_cooldownRoutine);
        _cooldownRoutine = null;
    }

    private void ReleaseChallenge(WeeklyChallenge challenge)
    {
        challenge.StateChangedEvent -= OnStateChanged;
        challenge.RewardCollectedEvent -= RefreshChallenge;
        challenge.Release();
    }

    private void OnStateChanged(QuestState previous, QuestState state) => ChallengeStateChangedEvent?.Invoke(previous, state);
}
