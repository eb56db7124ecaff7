using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Manages the presents event, in which walkers bring presents.</summary>
public sealed class PresentsEventManager(StorageDictionary storage, Game game)
    : GameplayEventManager<PresentsEvent, PresentsLiveOpsEvent>(
        storage, game, (node, liveOpsEvent) => new PresentsEvent(node, liveOpsEvent, game)), IGameFeature<PresentsEventManager>, IPresentsEvents
{
    /// <summary>Raised with the new value of <see cref="AttentionRequired"/>.</summary>
    public event Action<bool>? AttentionRequiredChangedEvent;

    public static string StorageKey => "PresentsEventManager";

    /// <summary>Whether the player can collect a reward.</summary>
    public bool AttentionRequired => CurrentEvent?.CanCollectMilestone == true;

    public static PresentsEventManager Create(StorageDictionary node, Game game) => new(node, game);

    public override void OnGameStarted()
    {
        EventChangedEvent += Follow;
        Follow(CurrentEvent);
        base.OnGameStarted();
    }

    private void Follow(PresentsEvent? current) =>
        current?.CanCollectMilestoneChangedEvent += _ => AttentionRequiredChangedEvent?.Invoke(AttentionRequired);
}
