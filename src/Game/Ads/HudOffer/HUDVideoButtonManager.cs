using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>From time to time, offers the player a reward for a video in the HUD. Each offer expires after a while.</summary>
public sealed class HUDVideoButtonManager(StorageDictionary storage, Game game) : IGameFeature<HUDVideoButtonManager>
{
    private const string CurrentOfferKey = "CurrentOffer";
    private const string LastShownKey = "LastShownAtMinutesPlayed";

    private readonly HUDVideoButtonProperties _properties = game.Properties.HUDVideoButtonProperties;
    private long _minutesAtLastOffer = storage.Get(LastShownKey, 0L);
    private Routine? _waiting;

    public enum State
    {
        /// <summary>No offers are made.</summary>
        Inactive = 0,

        /// <summary>The town has just appeared.</summary>
        PreStart = 1,

        /// <summary>The next offer isn't due yet.</summary>
        Pending = 2,

        /// <summary>An offer is due, but there is no video for it.</summary>
        VideoUnavailable = 3,

        OfferActive = 4,
    }

    public static string StorageKey => "HUDVideoManager";

    public event Action<HUDVideoButtonOffer?>? OfferChangedEvent;

    public State CurrentState { get; private set; }

    public HUDVideoButtonOffer? CurrentOffer { get; private set; } =
        storage.GetModelOrDefault(CurrentOfferKey, node => new HUDVideoButtonOffer(node, game.Ads.VideoAds1Manager, game.Get<UncollectedRewards>()));

    /// <summary>When the next offer is due, in minutes of play.</summary>
    public long NextOfferTime => _minutesAtLastOffer + _properties.AvailableIntervalMinutes;

    public static HUDVideoButtonManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted() => ValidateCurrentOffer();

    /// <summary>Removes an offer without a reward.</summary>
    public void ValidateCurrentOffer()
    {
        if (CurrentOffer is { Reward.IsValid: false })
            ChangeOffer(null);
    }

    /// <summary>
    /// Begins to make offers, unless the game data disables them. Called by the button, because offers would expire unseen on the title screen.
    /// </summary>
    public void StartTiming() => SetState(
        !game.Properties.FeatureFlagProperties.HUDVideoButtonEnabled ? State.Inactive : CurrentOffer == null ? State.PreStart : State.OfferActive);

    public void StopTiming() => SetState(State.Inactive);

    public void SetState(State state)
    {
        _waiting?.Stop();
        CurrentState = state;
        _waiting = state is State.Inactive ? null : game.GameRoutineRunner.BeginRoutine(Run());
    }

    public StorageDictionary Serialize()
    {
        storage.SetOrRemove(CurrentOfferKey, CurrentOffer, remove: CurrentOffer is not { HasExpired: false });
        storage.Set(LastShownKey, _minutesAtLastOffer);
        return storage;
    }

    private IEnumerator Run()
    {
        while (true)
        {
            switch (CurrentState)
            {
                case State.PreStart:
                    yield return new WaitForUnscaledTimeSeconds(_properties.ShowAfterSeconds);
                    CurrentState = State.Pending;
                    break;
                case State.Pending:
                    yield return new WaitUntil(() => game.GameState.TotalMinutesPlayed.Value >= NextOfferTime);
                    CurrentState = game.Ads.VideoAds1Manager.IsReady ? State.OfferActive : State.VideoUnavailable;
                    break;
                case State.VideoUnavailable:
                    yield return new WaitUntil(() => game.Ads.VideoAds1Manager.IsReady);
                    CurrentState = State.OfferActive;
                    break;
                default:
                    if (CurrentOffer == null)
                        MakeOffer();
                    AdAnalyticsEvents.HUDVideoButtonShown();
                    yield return new WaitUntil(() => CurrentOffer is not { HasExpired: false });
                    ChangeOffer(null);
                    CurrentState = State.Pending;
                    break;
            }
        }
    }

    private void MakeOffer()
    {
        _minutesAtLastOffer = game.GameState.TotalMinutesPlayed.Value;
        var reward = _properties.RewardProperties.PickWeightedRandom(reward => reward.Enabled ? reward.Weight : 0)!;
        ChangeOffer(HUDVideoButtonOffer.CreateNew(
            reward, _properties.AvailableDurationSeconds, game.Ads.VideoAds1Manager, game.Get<UncollectedRewards>()));
    }

    private void ChangeOffer(HUDVideoButtonOffer? offer)
    {
        CurrentOffer = offer;
        OfferChangedEvent?.Invoke(offer);
    }
}
