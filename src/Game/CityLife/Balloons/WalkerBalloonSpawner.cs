using Harborside.Game.Persistence;
using Harborside.Game.Tutorial;

namespace Harborside.Game.CityLife;

/// <summary>Now and then gives a walker a balloon.</summary>
public sealed class WalkerBalloonSpawner : IStorable
{
    private readonly StorageDictionary _storage;

    public WalkerBalloonSpawner(
        StorageDictionary storage, WalkerBalloonSpawnerProperties properties, WalkerSpawnerManager walkerSpawnerManager,
        TutorialIntermediary tutorialIntermediary, PresentWalkerBalloonWaveController presentWalkerBalloonWaveController,
        WalkerBalloonDependencies dependencies)
    {
        _storage = storage;
    }

    public StorageDictionary Serialize() => _storage;
}
