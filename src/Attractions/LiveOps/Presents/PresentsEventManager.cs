/*
 * Manages the current presents event and tells listeners whether it has a milestone to collect.
 * The base class receives two factories, one for a fresh event with empty storage and one for a
 * saved event. Milestone changes of the subscribed event are passed on through
 * AttentionRequiredChangedEvent.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Runs the event in which walkers bring presents.</summary>
public sealed class PresentsEventManager : GameplayEventManager<PresentsEvent, PresentsLiveOpsEvent>, IGameFeature<PresentsEventManager>, IPresentsEvents
{
    /// <summary>
    /// A saved node is validated before it is restored, and a node that fails gives null instead of
    /// an event.
    /// </summary>
    private PresentsEventManager(StorageDictionary storage, Core.Game game)
        : base(
            storage,
            game.LiveOpsEventQueryManager,
            LiveOpsEventType.Presents,
            liveOpsEvent => new PresentsEvent(new StorageDictionary(), liveOpsEvent, game),
            (node, liveOpsEvent) =>
                PresentsEvent.ValidateLiveOpsEvent(node, liveOpsEvent) ? new PresentsEvent(node, liveOpsEvent!, game) : null)
    {
    }

    public event Action<bool>? AttentionRequiredChangedEvent;

    public static string StorageKey => "PresentsEventManager";

    /// <summary>Whether there is something to take.</summary>
    public bool AttentionRequired => CurrentEvent?.CanCollectMilestone == true;

    public static PresentsEventManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    protected override void SubscribeToEvent(PresentsEvent gameplayEvent) =>
        gameplayEvent.CanCollectMilestoneChangedEvent += OnCanCollectMilestoneChanged;

    protected override void UnsubscribeFromEvent(PresentsEvent gameplayEvent) =>
        gameplayEvent.CanCollectMilestoneChangedEvent -= OnCanCollectMilestoneChanged;

    /// <summary>
    /// The argument is left aside and the property read again, so listeners hear just what
    /// AttentionRequired would answer, which is false without a current event.
    /// </summary>
    private void OnCanCollectMilestoneChanged(bool canCollect) => AttentionRequiredChangedEvent?.Invoke(AttentionRequired);
}
