using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A merchant who makes one offer at a time, and is away between the offers.</summary>
public sealed partial class CurrenciesTrader : IStorable
{
    private const string CurrentOfferKey = "CurrentOffer";
    private const string RefreshTimeKey = "RefreshTime";
    private const string PreviousOfferEndTimeKey = "PreviousOfferEndTime";
    private const string HasVisitedTraderKey = "HasVisitedTrader";
    private const string WasEnabledKey = "WasCurrenciesTraderEnabled";

    private readonly StorageDictionary _storage;
    private readonly PopupManager _popupManager;
    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly RoutineRunner _routineRunner;
    private bool _isBuildingOnUnlockedExpansion;

    public CurrenciesTrader(
        StorageDictionary storage, CurrenciesTraderProperties properties, PopupManager popupManager, Balance balance, XPLevel level,
        RoutineRunner routineRunner, FeatureFlagProperties featureFlags)
    {
        _storage = storage;
        Properties = properties;
        _popupManager = popupManager;
        _balance = balance;
        _level = level;
        _routineRunner = routineRunner;
        _offerGenerators =
        [
            new CurrenciesTraderExcessCurrenciesOfferGenerator(properties, balance),
            new CurrenciesTraderMissingCurrenciesOfferGenerator(properties, balance),
        ];
        PreviousOfferEndTime = storage.GetDateTime(PreviousOfferEndTimeKey, DateTime.MinValue);
        RefreshTime = AntiCheatDateTime.LimitEnd(
            storage.GetDateTime(RefreshTimeKey, AntiCheatDateTime.UtcNow), properties.RefreshIntervalSecondsMax);
        HasVisitedTrader = storage.Get(HasVisitedTraderKey, false);
        // Players who have had the trader keep the trader, even if the feature is disabled later.
        IsCurrenciesTraderEnabled = storage.Get(WasEnabledKey, false) || featureFlags.CurrenciesTraderEnabled;
        if (storage.GetModelOrDefault(CurrentOfferKey, node => new CurrenciesTraderOffer(node, properties, balance)) is { } offer)
            SetCurrentOffer(offer);
        UpdateUnlockState();
        if (UnlockState == UnlockStateType.LevelLocked)
            level.LevelUpEvent += OnLevelUp;
    }

    public enum UnlockStateType
    {
        LevelLocked = 0,

        /// <summary>The building of the trader is on land that the player hasn't unlocked.</summary>
        ExpansionLocked = 1,

        Unlocked = 2,
    }

    public event Action<UnlockStateType>? UnlockStateChangedEvent;

    public event Action<CurrenciesTraderOffer?>? CurrentOfferChangedEvent;

    public event Action<bool>? AttentionRequiredChangedEvent;

    public CurrenciesTraderProperties Properties { get; }

    public UnlockStateType UnlockState { get; private set; }

    public int UnlockAtLevel => Properties.UnlockLevel;

    public bool IsCurrenciesTraderEnabled { get; }

    public CurrenciesTraderOffer? CurrentOffer { get; private set; }

    /// <summary>Whether there is an offer, and the player can pay its price.</summary>
    public bool CanAffordOffer => CurrentOffer is { CanAfford: true };

    /// <summary>When the trader returns with the next offer.</summary>
    public DateTime RefreshTime { get; private set; }

    /// <summary>When the last offer was accepted or expired.</summary>
    public DateTime PreviousOfferEndTime { get; private set; }

    /// <summary>Whether there is an offer that the player hasn't seen.</summary>
    public bool RequiresAttention => CurrentOffer is { DidViewOffer: false };

    public bool HasVisitedTrader { get; private set; }

    public void SetHasVisitedTrader() => HasVisitedTrader = true;

    public void SetExpansionUnlocked()
    {
        _isBuildingOnUnlockedExpansion = true;
        UpdateUnlockState();
    }

    /// <summary>Called when the player clicks the trader. Opens a popup with the offer, or with the reason why there is none.</summary>
    public void ShowOffer() => _popupManager.RequestSinglePopup(UnlockState switch
    {
        UnlockStateType.Unlocked when CurrentOffer != null => new CurrenciesTraderPopupRequest(CurrentOffer),
        UnlockStateType.Unlocked => CreateMessage("be_right_back", Localization.Key("currenciesTrader.korv2.noOfferBody")),
        UnlockStateType.ExpansionLocked => CreateMessage("almost_there_dots", Localization.Key("returningRewards.unlockExpansion")),
        _ => CreateMessage(
            "almost_there_dots", Localization.Format(Localization.Key("currenciesTrader.lockedBody"), Localization.Integer(UnlockAtLevel))),
    });

    public StorageDictionary Serialize()
    {
        _storage.SetOrRemove(CurrentOfferKey, CurrentOffer);
        _storage.SetDateTime(RefreshTimeKey, RefreshTime);
        _storage.SetDateTime(PreviousOfferEndTimeKey, PreviousOfferEndTime);
        _storage.Set(HasVisitedTraderKey, HasVisitedTrader);
        _storage.Set(WasEnabledKey, IsCurrenciesTraderEnabled);
        return _storage;
    }

    private static CharacterWithMessagePopupRequest CreateMessage(string titleKey, ILocalizedString body) =>
        new(Localization.Key(titleKey), body, CharacterType.CurrencyTrader, mirrorCharacter: true);

    private void OnLevelUp(int level)
    {
        if (!IsCurrenciesTraderEnabled || level < UnlockAtLevel)
            return;
        _level.LevelUpEvent -= OnLevelUp;
        UpdateUnlockState();
    }

    private void UpdateUnlockState()
    {
        var state = _level.LastRewardedLevel < UnlockAtLevel ? UnlockStateType.LevelLocked
            : _isBuildingOnUnlockedExpansion ? UnlockStateType.Unlocked
            : UnlockStateType.ExpansionLocked;
        if (state == UnlockState)
            return;
        UnlockState = state;
        UnlockStateChangedEvent?.Invoke(state);
        if (state == UnlockStateType.Unlocked)
            _routineRunner.BeginRoutine(OfferRoutine());
    }

    private IEnumerator OfferRoutine()
    {
        while (true)
        {
            while (CurrentOffer is { HasExpired: false })
                yield return null;
            ClearCurrentOffer();
            yield return new WaitUntilUTCDateTime(RefreshTime);
            var endTime = AntiCheatDateTime.UtcNow.AddSeconds(Properties.OfferDurationSeconds);
            if (CollectAvailableOffers(_level.Level).PickRandom() is { } currencies)
                SetCurrentOffer(new CurrenciesTraderOffer(currencies, endTime, _balance));
            else
                yield return new WaitRealSeconds(1);
        }
    }

    private void SetCurrentOffer(CurrenciesTraderOffer offer)
    {
        offer.OfferViewedEvent += OnOfferViewed;
        offer.OfferPurchasedEvent += ClearCurrentOffer;
        ChangeOffer(offer);
    }

    private void ClearCurrentOffer()
    {
        if (CurrentOffer is not { } offer)
            return;
        offer.OfferViewedEvent -= OnOfferViewed;
        offer.OfferPurchasedEvent -= ClearCurrentOffer;
        var secondsAway = GameRandom.Shared.Next((int)Properties.RefreshIntervalSecondsMin, (int)Properties.RefreshIntervalSecondsMax);
        PreviousOfferEndTime = AntiCheatDateTime.UtcNow;
        RefreshTime = PreviousOfferEndTime.AddSeconds(secondsAway);
        ChangeOffer(null);
    }

    private void ChangeOffer(CurrenciesTraderOffer? offer)
    {
        CurrentOffer = offer;
        CurrentOfferChangedEvent?.Invoke(offer);
        AttentionRequiredChangedEvent?.Invoke(RequiresAttention);
    }

    private void OnOfferViewed() => AttentionRequiredChangedEvent?.Invoke(RequiresAttention);
}
