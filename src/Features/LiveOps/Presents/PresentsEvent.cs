using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Quests;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Presents are gathered in the town and turned into tickets, and enough tickets win something. When the time is over, the next prize can
/// still be had for gold.
/// </summary>
public sealed class PresentsEvent : GameplayEvent<PresentsLiveOpsEvent, PresentsEventProperties, PresentsEventAssets>
{
    private const string MilestonesKey = "Milestones";
    private const string LastShownProgressKey = "LastShownProgress";
    private const string EventPlayTimeKey = "EventPlayTime";

    private readonly Core.Game _game;
    private readonly PresentsEventPopupRequest _presentsEventPopupRequest;
    private readonly DateTime _sessionStartTime = AntiCheatDateTime.UtcNow;
    private readonly float _earlierPlayTime;
    private readonly List<RewardTrackMilestone> _milestones;
    private bool _couldCollectMilestone;

    public PresentsEvent(StorageDictionary storage, PresentsLiveOpsEvent liveOpsEvent, Core.Game game)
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
                .OrderBy(milestone => milestone.Tickets)
                .Select(milestone => new RewardTrackMilestone(milestone.Tickets, milestone.Reward, game.RewardDistributor)));
        }
        foreach (var milestone in _milestones)
        {
            milestone.AchievedEvent += OnMilestoneAchieved;
            milestone.CollectedEvent += OnMilestoneCollected;
        }
    }

    public event Action<bool>? CanCollectMilestoneChangedEvent;

    public event Action<RewardTrackMilestone>? MilestoneCollectedEvent;

    /// <summary>The easiest first.</summary>
    public IReadOnlyList<RewardTrackMilestone> Milestones => _milestones;

    public long Tickets => _game.Balance.GetValue(CurrencyType.Ticket);

    /// <summary>How many tickets the player has seen on the track.</summary>
    public long LastShownProgress { get; private set; }

    /// <summary>What can be had for gold when the time is over.</summary>
    public RewardTrackMilestone? LastChanceMilestone => IsExpired ? _milestones.Find(milestone => !milestone.IsAchieved && !milestone.IsCollected) : null;

    public Currency LastChanceRewardPrice => LastChanceMilestone is { } milestone
        ? (Currency.GoldCurrency(milestone.Milestone - Tickets) * Properties.TicketToGoldPrice).MaxValue(1)
        : Currency.Invalid;

    /// <summary>The Piggy Bank doesn't begin with fewer.</summary>
    public long LeastPresentsToUnwrap => Properties.AllCurrencyConversionProperties
        .Where(conversion => conversion.FromCurrency.IsMatchingName(CurrencyType.Present))
        .Select(conversion => conversion.FromCurrency.Value).DefaultIfEmpty(1).Min();

    /// <summary>The steps are taken in their order.</summary>
    public RewardTrackMilestone? NextMilestone => _milestones.Find(milestone => !milestone.IsCollected);

    public bool CanCollectMilestone => _milestones.Exists(milestone => milestone.CanCollect);

    public bool HasPendingLastChanceRewards => CanCollectMilestone || LastChanceMilestone != null;

    // Where its pack doesn't come any more, there is no window in which the player could take anything, or leave it.
    protected override bool CanEndAfterExpire => !HasPendingLastChanceRewards || (Assets == null && LiveOpsEvent.IsForgotten);

    public void OpenEventPopup()
    {
        if (!_game.PopupManager.IsPopupRequested(_presentsEventPopupRequest))
            _game.PopupManager.RequestSinglePopup(_presentsEventPopupRequest);
    }

    /// <summary>Leads to a Piggy Bank that has time, or first to somebody who brings presents.</summary>
    public void ShowWay()
    {
        QuestActions way = _game.Balance.GetValue(CurrencyType.Present) < LeastPresentsToUnwrap
            ? new ShowWalkerOnIslandQuestActions(_game, WalkerType.Pedestrian, WalkerType.Car, WalkerType.Boat)
            : new ShowConverterQuestActions(_game);
        way.Perform();
    }

    public void OnProgressShown(long progress) => LastShownProgress = progress;

    /// <summary>Pays for the next prize. Whatever else has been won comes with it, and the event is over.</summary>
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
            AnalyticsEvents.LogEvent(
                "presents_event_last_change_collected", ("presents_event_milestone", lastChance.Milestone),
                ("presents_event_gold_price", price.Value), ("presents_event_id", $"{LiveOpsEvent.Id}"));
            End();
        }, isForSale: () => LastChanceMilestone == lastChance && LastChanceRewardPrice == price);
    }

    /// <summary>The player leaves the last chance. What he has won he takes first.</summary>
    public void IgnoreLastChanceReward()
    {
        if (IsExpired && !CanCollectMilestone)
            End();
    }

    /// <summary>Keys and gold fly to where they are kept. A building gets a window, so that the player sees what he has won.</summary>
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
        // The end may have been moved after it had passed.
        _game.PopupManager.PopupClosedEvent -= OnPopupClosed;
        _game.CurrencyConversionManager.AddCurrencyConversions(Properties.AllCurrencyConversionProperties);
        FollowTickets();
        CheckIfFinished();
    }

    protected override void EnterExpiredState()
    {
        _game.CurrencyConversionManager.RemoveCurrencyConversions(Properties.AllCurrencyConversionProperties);
        FollowTickets();
        SettleTickets();
        if (CanEndAfterExpire)
        {
            foreach (var milestone in _milestones.FindAll(milestone => milestone.CanCollect))
                Collect(milestone);
            return;
        }
        _game.PopupManager.PopupClosedEvent += OnPopupClosed;
        OfferLastChance();
    }

    protected override void EnterEndedState() => AnalyticsEvents.LogEvent(
        "presents_event_completed", ("presents_event_time_played_seconds", GetPlayTime()), ("presents_event_id", $"{LiveOpsEvent.Id}"));

    private float GetPlayTime() => _earlierPlayTime + (float)(AntiCheatDateTime.UtcNow - _sessionStartTime).TotalSeconds;

    // Until the player has answered, the last chance comes back.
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

    // Nobody gets to his Piggy Bank any more once the last chance is offered.
    private void SettleTickets()
    {
        var secondsAgo = Math.Max(0, (AntiCheatDateTime.UtcNow - EndTime).TotalSeconds);
        foreach (var building in _game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.Buildings).ToList())
            (building as CommercialBuilding)?.SettleTickets(secondsAgo);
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
        LiveOpsAnalyticsEvents.MilestoneCollected(LiveOpsEvent, milestone.Milestone, $"{milestone.Reward}");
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
