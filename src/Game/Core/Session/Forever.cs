using Harborside.Game.Backend;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The part of the model that is kept when a new game begins: servers and asset packs.</summary>
public sealed class Forever
{
    private const string RequestableAssetsKey = "RequestableAssets";

    private readonly string _gameServerKey = $"GameServer{ChosenServer.Current.NameSuffix}";
    private readonly StorageDictionary _storage;

    public Forever(StorageDictionary storage, Device.Device device, StorageController storageController)
    {
        _storage = storage;
        GameServer = new GameServer(storage.GetStorageDict(_gameServerKey), device, storageController);
        RequestableAssets = new RequestableAssets(storage.GetStorageDict(RequestableAssetsKey), ForeverRoutineRunner);
    }

    /// <summary>Runs routines that must continue while a game is replaced by another one.</summary>
    public RoutineRunner ForeverRoutineRunner { get; } = new("ForeverRoutineRunner");

    public GameServer GameServer { get; }

    public RequestableAssets RequestableAssets { get; }

    public void Serialize()
    {
        _storage.Set(_gameServerKey, GameServer);
        _storage.Set(RequestableAssetsKey, RequestableAssets);
    }

    public void Release()
    {
        GameServer.Release();
        ForeverRoutineRunner.Release();
    }
}
