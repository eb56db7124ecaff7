using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>When walkers bring presents. All islands share the waves.</summary>
public sealed class PresentWalkerBalloonWaveController : IStorable
{
    private readonly StorageDictionary _storage;

    public PresentWalkerBalloonWaveController(
        StorageDictionary storage, PresentsEventManager presentsEventManager, WalkerBalloonSpawnerProperties properties)
    {
        _storage = storage;
    }

    public StorageDictionary Serialize() => _storage;
}
