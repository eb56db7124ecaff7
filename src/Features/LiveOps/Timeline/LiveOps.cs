using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Manages timed events: the servers that send them, the timeline on which they run, and the queries with which other code finds them.
/// </summary>
public sealed partial class LiveOps : IGameFeature<LiveOps>, ISales
{
    private const string LiveOpsEventsManagerStorageKey = "LiveOpsEventsManager";
    private const string LiveOpsEventsWebManagerStorageKey = "LiveOpsEventsWebManager";

    private readonly StorageDictionary _storage;
    private readonly Game _game;

    private LiveOps(StorageDictionary storage, Game game)
    {
        var dependencies = Dependencies = new LiveOpsEventDependencies(game);
        (_storage, _game) = (storage, game);
        LiveOpsEventsManager = new LiveOpsEventsManager(storage.GetStorageDict(LiveOpsEventsManagerStorageKey), dependencies);
        LiveOpsEventsWebManager = new LiveOpsEventsWebManager(
            storage.GetStorageDict(LiveOpsEventsWebManagerStorageKey), LiveOpsEventsManager, dependencies, game.GameServer);
        LiveOpsEventQueryManager = new LiveOpsEventQueryManager(LiveOpsEventsManager.Timeline);
        LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Expansion).RunningEventChangedEvent += OnExpansionSaleChanged;
        IAPSaleTrigger = new HaldenServerIAPSaleEventTrigger(game.GameServer.WebService, this);
    }

    public event Action? ExpansionSaleChangedEvent;

    public static string StorageKey => "LiveOps";

    public LiveOpsEventDependencies Dependencies { get; }

    public LiveOpsEventsManager LiveOpsEventsManager { get; }

    public LiveOpsEventsWebManager LiveOpsEventsWebManager { get; }

    public LiveOpsEventQueryManager LiveOpsEventQueryManager { get; }

    internal HaldenServerIAPSaleEventTrigger IAPSaleTrigger { get; }

    public static LiveOps Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        new ExhaustedSales(LiveOpsEventQueryManager, _game.IslandsManager).Start();
        LiveOpsEventsManager.Start();
        LiveOpsEventsWebManager.Start();
        IAPSaleTrigger.Start();
    }

    public void Release()
    {
        IAPSaleTrigger.Release();
        LiveOpsEventsManager.Release();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(LiveOpsEventsManagerStorageKey, LiveOpsEventsManager);
        _storage.Set(LiveOpsEventsWebManagerStorageKey, LiveOpsEventsWebManager);
        return _storage;
    }

    private void OnExpansionSaleChanged(LiveOpsEvent? sale)
    {
        // The signs of the sale are in an asset pack, which is loaded later, and again when the language changes.
        if (sale?.StartAssetRequest is { } pack)
        {
            pack.AssetLoadedEvent -= OnSignsLoaded;
            pack.AssetLoadedEvent += OnSignsLoaded;
        }
        ExpansionSaleChangedEvent?.Invoke();
    }

    private void OnSignsLoaded(LoadedAsset pack) => ExpansionSaleChangedEvent?.Invoke();
}
