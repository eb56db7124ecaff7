using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Manages the presents event, in which walkers bring presents.</summary>
public sealed class PresentsEventManager(StorageDictionary storage, Game game)
    : GameplayEventManager<PresentsEvent, PresentsLiveOpsEvent>(
        storage, game, (node, liveOpsEvent) => new PresentsEvent(node, liveOpsEvent, game)), IGameFeature<PresentsEventManager>, IPresentsEvents
{
    public static string StorageKey => "PresentsEventManager";

    public static PresentsEventManager Create(StorageDictionary node, Game game) => new(node, game);
}
