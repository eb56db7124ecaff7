using Harborside.Game.Backend;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>What outlives single games.</summary>
public sealed class Forever
{
    private const string GameServerKey = "GameServer";
    private const string RequestableAssetsKey = "RequestableAssets";

    private readonly StorageDictionary _storage;

    public Forever(StorageDictionary storage, Device.Device device, StorageController storageController)
    {
        _storage = storage;
        GameServer = new GameServer(storage.GetStorageDict(GameServerKey), device, storageController);
        RequestableAssets = new RequestableAssets(storage.GetStorageDict(RequestableAssetsKey), ForeverRoutineRunner);
    }

    /// <summary>Runs what must go on while games are replaced.</summary>
    public RoutineRunner ForeverRoutineRunner { get; } = new("ForeverRoutineRunner");

    public GameServer GameServer { get; }

    public RequestableAssets RequestableAssets { get; }

    public void Serialize()
    {
        _storage.Set(GameServerKey, GameServer);
        _storage.Set(RequestableAssetsKey, RequestableAssets);
    }

    public void Release()
    {
        GameServer.Release();
        ForeverRoutineRunner.Release();
    }
}
