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

    private readonly HUDVideoButtonProperties _properties = game.Properties.Get<HUDVideoButtonProperties>();
    private long _minutesAtLastOffer = storage.Get(LastShownKey, 0L);

    public static string StorageKey => "HUDVideoManager";

    public event Action<HUDVideoButtonOffer?>? OfferChangedEvent;

    public HUDVideoButtonOffer? CurrentOffer { get; private set; } = storage.GetModelOrDefault(
        CurrentOfferKey, node => new HUDVideoButtonOffer(node, game.Ads.VideoAds1Manager, game.Get<UncollectedRewards>())) is { Reward.IsValid: true } offer
        ? offer
        : null;

    private bool IsDue => game.GameState.TotalMinutesPlayed.Value >= _minutesAtLastOffer + _properties.AvailableIntervalMinutes;

    public static HUDVideoButtonManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (game.Properties.FeatureFlagProperties.HUDVideoButtonEnabled)
            game.GameRoutineRunner.BeginRoutine(MakeOffers());
    }

    public StorageDictionary Serialize()
    {
        storage.SetOrRemove(CurrentOfferKey, CurrentOffer, remove: CurrentOffer is not { HasExpired: false });
        storage.Set(LastShownKey, _minutesAtLastOffer);
        return storage;
    }

    private IEnumerator MakeOffers()
    {
        if (CurrentOffer == null)
            yield return new WaitForUnscaledTimeSeconds(_properties.ShowAfterSeconds);
        while (true)
        {
            if (CurrentOffer == null)
            {
                while (!IsDue || !game.Ads.VideoAds1Manager.IsReady)
                    yield return null;
                _minutesAtLastOffer = game.GameState.TotalMinutesPlayed.Value;
                ChangeOffer(CreateOffer());
            }
            AdAnalyticsEvents.HUDVideoButtonShown();
            while (CurrentOffer is { HasExpired: false })
                yield return null;
            ChangeOffer(null);
        }
    }

    private HUDVideoButtonOffer CreateOffer()
    {
        var reward = _properties.RewardProperties.PickWeightedRandom(reward => reward.Weight)!;
        var amount = GameRandom.Shared.Next(reward.MinimumAmount, Math.Max(reward.MinimumAmount + 1, reward.MaximumAmount));
        return new HUDVideoButtonOffer(
            new Currency(reward.CurrencyType, amount), AntiCheatDateTime.UtcNow.AddSeconds(_properties.AvailableDurationSeconds),
            game.Ads.VideoAds1Manager, game.Get<UncollectedRewards>());
    }

    private void ChangeOffer(HUDVideoButtonOffer? offer)
    {
        CurrentOffer = offer;
        OfferChangedEvent?.Invoke(offer);
    }
}
