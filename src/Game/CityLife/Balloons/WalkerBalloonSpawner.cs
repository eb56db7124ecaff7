using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>
/// Regularly gives a balloon to a walker of an island: presents during a wave of the presents event, otherwise another type.
/// </summary>
public sealed class WalkerBalloonSpawner : IStorable
{
    private const float DefaultSpawnDelay = 10;
    private const string WalkerBalloonFactoryKey = "WalkerBalloonFactory";

    private readonly StorageDictionary _storage;
    private readonly WalkerBalloonSpawnerProperties _properties;
    private readonly WalkerSpawnerManager _walkerSpawnerManager;
    private readonly TutorialIntermediary _tutorialIntermediary;
    private readonly PresentWalkerBalloonWaveController _waveController;
    private readonly WalkerBalloonFactory _walkerBalloonFactory;
    private readonly List<WalkerBalloonProperties> _presents;
    private readonly List<WalkerBalloonProperties> _others;
    private readonly List<WalkerBalloon> _activeBalloons = [];

    public WalkerBalloonSpawner(
        StorageDictionary storage, WalkerBalloonSpawnerProperties properties, WalkerSpawnerManager walkerSpawnerManager,
        TutorialIntermediary tutorialIntermediary, PresentWalkerBalloonWaveController presentWalkerBalloonWaveController,
        WalkerBalloonDependencies dependencies)
    {
        _storage = storage;
        _properties = properties;
        _walkerSpawnerManager = walkerSpawnerManager;
        _tutorialIntermediary = tutorialIntermediary;
        _waveController = presentWalkerBalloonWaveController;
        _walkerBalloonFactory = new WalkerBalloonFactory(storage.GetStorageDict(WalkerBalloonFactoryKey), dependencies, properties);
        _presents = [.. properties.AllWalkerBalloonProperties.Where(balloon => balloon.BalloonType == WalkerBalloonType.Present)];
        _others = [.. properties.AllWalkerBalloonProperties.Except(_presents)];
        _waveController.MaxPresentsInWaveCollectedEvent += ExpirePresents;
        dependencies.RoutineRunner.BeginRoutine(SpawnBalloons());
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(WalkerBalloonFactoryKey, _walkerBalloonFactory);
        return _storage;
    }

    private IEnumerator SpawnBalloons()
    {
        while (!_tutorialIntermediary.InitialTutorialFinished)
            yield return null;
        var delay = DefaultSpawnDelay;
        while (true)
        {
            yield return new WaitForUnscaledTimeSeconds(delay);
            delay = SpawnBalloon();
        }
    }

    /// <returns>The seconds until the next try.</returns>
    private float SpawnBalloon()
    {
        if (_walkerSpawnerManager.FindWalkers(walker => walker.WalkerBalloon == null).PickRandom() is not { } walker)
            return DefaultSpawnDelay;
        if (_activeBalloons.Count < _properties.PresentWaveMaxPresentBalloons && _waveController.CanSpawnMoreBalloons()
            && TryGiveBalloon(walker, _presents))
            return _properties.PresentWaveSpawnDelay.PickRandom();
        if (_activeBalloons.Count < _properties.MaxBalloons && TryGiveBalloon(walker, _others.ShuffleNonAlloc()))
            return _properties.SpawnDelay.PickRandom();
        return DefaultSpawnDelay;
    }

    private bool TryGiveBalloon(Walker walker, List<WalkerBalloonProperties> types)
    {
        var balloon = types.Select(type => _walkerBalloonFactory.CreateBalloon(type, walker.WalkerType))
            .FirstOrDefault(candidate => candidate is { IsAvailable: true });
        if (balloon == null)
            return false;
        walker.SetWalkerBalloon(balloon);
        _activeBalloons.Add(balloon);
        balloon.ExpiredEvent += OnExpired;
        balloon.CurrenciesCollectedEvent += OnCurrenciesCollected;
        return true;
    }

    private void OnExpired(WalkerBalloon balloon) => _activeBalloons.Remove(balloon);

    private void OnCurrenciesCollected(Currency currency, decimal multiplier, UI.Clip clip)
    {
        if (currency.IsMatchingName(CurrencyType.Present))
            _waveController.PresentCollected();
    }

    private void ExpirePresents() =>
        _activeBalloons.FindAll(balloon => balloon.WalkerBalloonType == WalkerBalloonType.Present).ForEach(balloon => balloon.Expire());
}
