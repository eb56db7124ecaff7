using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The presents event. The player collects presents in the town, converts them into tickets in Piggy Banks, and gets rewards for enough
/// tickets. When the time is over, the next reward can still be bought with gold.
/// </summary>
public sealed class PresentsEvent : GameplayEvent<PresentsLiveOpsEvent, PresentsEventProperties, PresentsEventAssets>
{
    private const string MilestonesKey = "Milestones";
    private const string LastShownProgressKey = "LastShownProgress";
    private const string EventPlayTimeKey = "EventPlayTime";

    private readonly Game _game;
    private readonly PresentsEventPopupRequest _presentsEventPopupRequest;
    private readonly DateTime _sessionStartTime = AntiCheatDateTime.UtcNow;
    private readonly float _earlierPlayTime;
    private readonly List<RewardTrackMilestone> _milestones;
    private bool _couldCollectMilestone;

    public PresentsEvent(StorageDictionary storage, PresentsLiveOpsEvent liveOpsEvent, Game game)
        : base(storage, liveOpsEvent, game.Balance, CurrencyType.Present, CurrencyType.Ticket)
    {
        (_game, _presentsEventPopupRequest) = (game, new PresentsEventPopupRequest(this));
        _earlierPlayTime = storage.Get(EventPlayTimeKey, 0f);
        LastShownProgress = storage.Get(LastShownProgressKey, 0L);
        _milestones = storage.GetModels(
            MilestonesKey, node => new RewardTrackMilestone(node, game.Properties.BuildingPropertiesList, game.RewardDistributor));
        if (_milestones.Count == 0)
        {
            _milestones.AddRange(Properties.AllMilestoneProperties
                .OrderBy(milestone => milestone.Milestone)
                .Select(milestone => new RewardTrackMilestone(milestone.Milestone, milestone.Reward, game.RewardDistributor)));
        }
        foreach (var milestone in _milestones)
        {
            milestone.AchievedEvent += OnMilestoneAchieved;
            milestone.CollectedEvent += OnMilestoneCollected;
        }
    }

    public event Action<bool>? CanCollectMilestoneChangedEvent;

    public event Action<RewardTrackMilestone>? MilestoneCollectedEvent;

    /// <summary>In ascending order of the tickets that they need.</summary>
    public IReadOnlyList<RewardTrackMilestone> Milestones => _milestones;

    public long Tickets => _game.Balance.GetValue(CurrencyType.Ticket);

    /// <summary>The tickets on the reward track. Those for later rewards appear when the player has collected the next one.</summary>
    public long ShownTickets => Math.Min(Tickets, NextMilestone?.Milestone ?? Tickets);

    /// <summary>The <see cref="ShownTickets"/> when the player last looked at the reward track.</summary>
    public long LastShownProgress { get; private set; }

    /// <summary>The next reward, which can be bought with gold when the time is over; null before.</summary>
    public RewardTrackMilestone? LastChanceMilestone => IsExpired ? _milestones.Find(milestone => !milestone.IsAchieved && !milestone.IsCollected) : null;

    public Currency LastChanceRewardPrice => LastChanceMilestone is { } milestone
        ? (Currency.GoldCurrency(milestone.Milestone - Tickets) * Properties.TicketToGoldPrice).MaxValue(1)
        : Currency.Invalid;

    /// <summary>The first milestone whose reward the player hasn't collected.</summary>
    public RewardTrackMilestone? NextMilestone => _milestones.Find(milestone => !milestone.IsCollected);

    public bool CanCollectMilestone => _milestones.Exists(milestone => milestone.CanCollect);

    public bool HasPendingLastChanceRewards => CanCollectMilestone || LastChanceMilestone != null;

    // Without its asset pack the popup can't open, so the event ends although the player hasn't collected everything.
    protected override bool CanEndAfterExpire => !HasPendingLastChanceRewards || (!HasLoadedAssets && LiveOpsEvent.HasEndedLongAgo);

    public void OpenEventPopup()
    {
        if (!_game.PopupManager.IsPopupRequested(_presentsEventPopupRequest))
            _game.PopupManager.RequestSinglePopup(_presentsEventPopupRequest);
    }

    /// <summary>The name that the asset pack gives to the presents.</summary>
    public ILocalizedString GetPresentLocalization(bool isPlural) => GetCurrencyLocalization(Assets?.PresentCurrencySprites, isPlural);

    /// <summary>The name that the asset pack gives to the tickets.</summary>
    public ILocalizedString GetTicketLocalization(bool isPlural) => GetCurrencyLocalization(Assets?.TicketCurrencySprites, isPlural);

    public void OnProgressShown(long progress) => LastShownProgress = progress;

    /// <summary>Buys the next reward with gold. Also collects all other rewards that the player has reached, and ends the event.</summary>
    public void CollectLastChanceReward()
    {
        if (LastChanceMilestone is not { } lastChance)
            return;
        var price = LastChanceRewardPrice;
        _game.Balance.SpendCurrencies(price, CurrenciesSpentReason.PresentsEvent, isPaid =>
        {
            if (!isPaid)
                return;
            foreach (var milestone in _milestones.Where(milestone => milestone.CanCollect || milestone == lastChance).ToList())
                Collect(milestone);
            Analytics.PresentsEventLastChanceCollected(lastChance.Milestone, price.Value, $"{LiveOpsEvent.Id}");
            End();
        }, isForSale: () => LastChanceMilestone == lastChance && LastChanceRewardPrice == price);
    }

    /// <summary>Ends the event without buying the next reward. Does nothing while the player has rewards to collect.</summary>
    public void IgnoreLastChanceReward()
    {
        if (IsExpired && !CanCollectMilestone)
            End();
    }

    /// <summary>Pays out the reward of a milestone. Currencies fly to the HUD; buildings are shown in a popup.</summary>
    public void Collect(RewardTrackMilestone milestone)
    {
        const BuildingObtainSource Source = BuildingObtainSource.PresentsEvent;
        const CurrenciesEarnedReason Reason = CurrenciesEarnedReason.PresentsEvent;
        if (milestone.Reward.Buildings.Count == 0)
            milestone.Collect(Source, Reason);
        else
            milestone.Collect(reward => _game.Get<UncollectedRewards>().Give(reward, Reason, Source, "parcels_won", isExpected: true));
    }

    public override void Release()
    {
        base.Release();
        _game.CurrencyConversionManager.RemoveCurrencyConversions(Properties.AllCurrencyConversionProperties);
        _game.Balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;
        _game.PopupManager.PopupClosedEvent -= OnPopupClosed;
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(MilestonesKey, _milestones);
        storage.Set(LastShownProgressKey, LastShownProgress);
        storage.Set(EventPlayTimeKey, GetPlayTime());
        return storage;
    }

    protected override void EnterEnabledState()
    {
        // The event may have been expired before, if its end was moved.
        _game.PopupManager.PopupClosedEvent -= OnPopupClosed;
        _game.CurrencyConversionManager.AddCurrencyConversions(Properties.AllCurrencyConversionProperties);
        FollowTickets();
        CheckIfFinished();
    }

    protected override void EnterExpiredState()
    {
        _game.CurrencyConversionManager.RemoveCurrencyConversions(Properties.AllCurrencyConversionProperties);
        FollowTickets();
        if (CanEndAfterExpire)
        {
            foreach (var milestone in _milestones.FindAll(milestone => milestone.CanCollect))
                Collect(milestone);
            return;
        }
        _game.PopupManager.PopupClosedEvent += OnPopupClosed;
        OfferLastChance();
    }

    protected override void EnterEndedState() => Analytics.PresentsEventCompleted(GetPlayTime(), $"{LiveOpsEvent.Id}");

    protected override void OnLiveOpsAssetsLoaded()
    {
        base.OnLiveOpsAssetsLoaded();

        // If the event expired while the game was closed, the offer couldn't open before.
        if (IsExpired)
            OfferLastChance();
    }

    private static ILocalizedString GetCurrencyLocalization(RemoteCurrencySprites? sprites, bool isPlural) =>
        (isPlural ? sprites?.NamePlural : sprites?.NameSingular) ?? LocalizationCache.Unknown;

    private float GetPlayTime() => _earlierPlayTime + (float)(AntiCheatDateTime.UtcNow - _sessionStartTime).TotalSeconds;

    // The offer is opened again after each popup, until the player accepts or declines it.
    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (HasPendingLastChanceRewards)
            OfferLastChance();
        else
            End();
    }

    private void OfferLastChance()
    {
        if (HasPendingLastChanceRewards)
            OpenEventPopup();
    }

    private void FollowTickets()
    {
        _game.Balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;
        _game.Balance.CurrenciesEarnedEvent += OnCurrenciesEarned;
        UpdateProgress();
    }

    private void OnCurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (currencies.ContainsPositive(CurrencyType.Ticket))
            UpdateProgress();
    }

    private void UpdateProgress()
    {
        foreach (var milestone in _milestones)
            milestone.UpdateProgress(Tickets);
        UpdateCanCollectMilestone();
    }

    private void UpdateCanCollectMilestone()
    {
        if (CanCollectMilestone == _couldCollectMilestone)
            return;
        _couldCollectMilestone = !_couldCollectMilestone;
        CanCollectMilestoneChangedEvent?.Invoke(_couldCollectMilestone);
    }

    private void OnMilestoneAchieved(RewardTrackMilestone milestone) => LiveOpsAnalyticsEvents.MilestoneAchieved(LiveOpsEvent, milestone.Milestone);

    private void OnMilestoneCollected(RewardTrackMilestone milestone)
    {
        LiveOpsAnalyticsEvents.MilestoneCollected(LiveOpsEvent, milestone.Milestone, milestone.Reward);
        UpdateCanCollectMilestone();
        MilestoneCollectedEvent?.Invoke(milestone);
        CheckIfFinished();
    }

    private void CheckIfFinished()
    {
        if (_milestones.TrueForAll(milestone => milestone.IsCollected))
            End();
    }
}
