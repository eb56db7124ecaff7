using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A merchant who comes with one offer at a time, stays a while, and is away in between.</summary>
public sealed class CurrenciesTrader : IStorable
{
    private const string CurrentOfferKey = "CurrentOffer";
    private const string RefreshTimeKey = "RefreshTime";
    private const string HasVisitedTraderKey = "HasVisitedTrader";
    private const string WasEnabledKey = "WasCurrenciesTraderEnabled";

    private readonly StorageDictionary _storage;
    private readonly CurrenciesTraderProperties _properties;
    private readonly PopupManager _popupManager;
    private readonly Balance _balance;
    private readonly XPLevel _level;
    private readonly RoutineRunner _routineRunner;
    private readonly CurrenciesTraderOfferGenerator _calculator;
    private DateTime _refreshTime;
    private bool _isBuildingOnUnlockedExpansion;

    public CurrenciesTrader(
        StorageDictionary storage, CurrenciesTraderProperties properties, PopupManager popupManager, Balance balance, XPLevel level,
        RoutineRunner routineRunner, FeatureFlagProperties featureFlags)
    {
        _storage = storage;
        _properties = properties;
        _popupManager = popupManager;
        _balance = balance;
        _level = level;
        _routineRunner = routineRunner;
        _calculator = new CurrenciesTraderOfferGenerator(properties, balance);
        _refreshTime = AntiCheatDateTime.LimitEnd(
            storage.GetDateTime(RefreshTimeKey, AntiCheatDateTime.UtcNow), properties.RefreshIntervalSecondsMax);
        HasVisitedTrader = storage.Get(HasVisitedTraderKey, false);
        // Who has met him keeps him, also when the feature is switched off.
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

        /// <summary>His place stands on land that the player doesn't own.</summary>
        ExpansionLocked = 1,

        Unlocked = 2,
    }

    public event Action<UnlockStateType>? UnlockStateChangedEvent;

    public event Action<CurrenciesTraderOffer?>? CurrentOfferChangedEvent;

    public event Action<bool>? AttentionRequiredChangedEvent;

    public UnlockStateType UnlockState { get; private set; }

    public int UnlockAtLevel => _properties.UnlockLevel;

    public bool IsCurrenciesTraderEnabled { get; }

    public CurrenciesTraderOffer? CurrentOffer { get; private set; }

    /// <summary>Whether there is an offer that the player hasn't seen.</summary>
    public bool RequiresAttention => CurrentOffer is { DidViewOffer: false };

    public bool HasVisitedTrader { get; private set; }

    public void SetHasVisitedTrader() => HasVisitedTrader = true;

    public void SetExpansionUnlocked()
    {
        _isBuildingOnUnlockedExpansion = true;
        UpdateUnlockState();
    }

    /// <summary>The player taps on the trader.</summary>
    /// <param name="showLand">Leads to the land that he needs for his tent.</param>
    public void ShowOffer(Action showLand) => _popupManager.RequestSinglePopup(UnlockState switch
    {
        UnlockStateType.Unlocked when CurrentOffer != null => new CurrenciesTraderPopupRequest(CurrentOffer),
        UnlockStateType.Unlocked => Say("be_right_back", Localization.Key("currenciesTrader.korv2.noOfferBody")),
        UnlockStateType.ExpansionLocked => Say(
            "almost_there_dots",
            Localization.Format(
                "{0} {1}", Localization.Key("returningRewards.unlockExpansion"), Localization.Key("currenciesTrader.lockedLand")),
            Localization.Key("show_me"),
            showLand),
        _ => Say(
            "almost_there_dots", Localization.Format(Localization.Key("currenciesTrader.lockedBody"), Localization.Integer(UnlockAtLevel))),
    });

    public StorageDictionary Serialize()
    {
        _storage.SetOrRemove(CurrentOfferKey, CurrentOffer);
        _storage.SetDateTime(RefreshTimeKey, _refreshTime);
        _storage.Set(HasVisitedTraderKey, HasVisitedTrader);
        _storage.Set(WasEnabledKey, IsCurrenciesTraderEnabled);
        return _storage;
    }

    private static CharacterWithMessagePopupRequest Say(string titleKey, ILocalizedString body, ILocalizedString? button = null, Action? onAnswered = null) =>
        new(Localization.Key(titleKey), body, CharacterType.CurrencyTrader, button, mirrorCharacter: true, onAnswered);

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
            _routineRunner.BeginRoutine(ComeAndGo());
    }

    private IEnumerator ComeAndGo()
    {
        while (true)
        {
            while (CurrentOffer is { HasExpired: false })
                yield return null;
            ClearCurrentOffer();
            yield return new WaitUntilUTCDateTime(_refreshTime);
            var endTime = AntiCheatDateTime.UtcNow.AddSeconds(_properties.OfferDurationSeconds);
            if (_calculator.CollectAvailableOffers(_level.Level).PickRandom() is { } currencies)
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
        var secondsAway = GameRandom.Shared.Next((int)_properties.RefreshIntervalSecondsMin, (int)_properties.RefreshIntervalSecondsMax);

        // Whoever comes once a day finds him each time: he doesn't wait for the player to leave.
        _refreshTime = (offer.HasExpired ? offer.EndTime : AntiCheatDateTime.UtcNow).AddSeconds(secondsAway);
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
