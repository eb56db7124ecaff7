using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Offers starter packs to beginners, one after the other. Each is offered once.</summary>
public sealed class StarterPackManager : IGameFeature<StarterPackManager>
{
    private const string UserStarterPackIdsKey = "UserStarterPackIds";
    private const string ActiveStarterPackKey = "ActiveStarterPack";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly List<string> _usedIds;
    private readonly RestartableRoutine _expiryRoutine;

    private StarterPackManager(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _usedIds = storage.GetList<string>(UserStarterPackIdsKey);
        ActiveStarterPack = storage.GetModelOrDefault(ActiveStarterPackKey, node => new StarterPack(node, game));
        _expiryRoutine = new RestartableRoutine(game.GameRoutineRunner, Expire);
    }

    public event Action<StarterPack?>? ActiveStarterPackChangedEvent;

    public static string StorageKey => "StarterPackManager";

    public StarterPack? ActiveStarterPack { get; private set; }

    public static StarterPackManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (ActiveStarterPack is { } pack)
            Start(pack);
        else
            Evaluate();
        _game.XPLevel.LevelUpEvent += _ => Evaluate();
        _game.Get<IAPStore>().PurchaseConsumedEvent += OnPurchaseConsumed;
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UserStarterPackIdsKey, _usedIds);
        _storage.SetOrRemove(ActiveStarterPackKey, ActiveStarterPack);
        return _storage;
    }

    private void Evaluate()
    {
        if (ActiveStarterPack is { IsActive: true })
            return;
        var next = _game.Properties.AllStarterPackProperties.FirstOrDefault(pack =>
            pack.Enabled && !_usedIds.Contains(pack.Id) && pack.UnlockLevel <= _game.XPLevel.LastRewardedLevel);
        if (next != null)
            Start(new StarterPack(next, _game));
    }

    private void Start(StarterPack pack)
    {
        ActiveStarterPack = pack;
        StarterPackAnalytics.StarterPackStarted(pack);
        if (!_usedIds.Contains(pack.Id))
            _usedIds.Add(pack.Id);
        ActiveStarterPackChangedEvent?.Invoke(pack);
        pack.TryShowOffer();
        _expiryRoutine.StartRoutine(restartIfPlaying: true);
    }

    private void Stop()
    {
        ActiveStarterPack = null;
        ActiveStarterPackChangedEvent?.Invoke(null);
    }

    private IEnumerator Expire()
    {
        var pack = ActiveStarterPack!;
        yield return new WaitUntilUTCDateTime(pack.EndTime);
        if (pack != ActiveStarterPack)
            yield break;
        StarterPackAnalytics.StarterPackExpired(pack);
        Stop();
        Evaluate();
    }

    // The next pack is offered at the next level at the earliest.
    private void OnPurchaseConsumed(KORV2StoreProduct product)
    {
        if (ActiveStarterPack is not { } pack || pack.StoreProduct != product)
            return;
        StarterPackAnalytics.StarterPackPurchased(pack);
        pack.MarkAsTaken();
        Stop();
    }
}
