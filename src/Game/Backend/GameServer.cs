using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The clients of all servers. They stay when the player starts another game in the same program.</summary>
public sealed class GameServer : IStorable
{
    private const string WebServiceKey = "WebService";
    private const string MABManagerKey = "MABManager";
    private const string AccountsDeleterKey = "AccountsDeleter";

    // Enough for the account and the cloud save, even if no other server responds.
    private const double MaxSecondsBeforeStart = 30;

    private readonly StorageDictionary _storage;
    private Routine? _syncBeforeStart;

    public GameServer(StorageDictionary storage, Device.Device device, StorageController storageController)
    {
        (_storage, User) = (storage, device.User);
        TavrinServer = new TavrinServer(device, storageController);
        WebService = new WebService(storage.GetStorageDict(WebServiceKey), device, TavrinServer);
        MABManager = new MABManager(storage.GetStorageDict(MABManagerKey), WebService, device.User, TavrinServer.CloudStorage);
        AccountsDeleter = new AccountsDeleter(
            storage.GetStorageDict(AccountsDeleterKey), storageController, TavrinServer, WebService, new TavrinUtils(device.Secrets));
        PropertyOverrideProviders = new PropertyOverrideProviders([MABManager, RemoteConfig, WebService]);
        if (ServerAddresses.Current.Promotion is { Length: > 0 } server && QVBGameConstants.AppID != "")
            CrossPromo = new CrossPromo(server, device.User.InstallId, new CrossPromoConfig(QVBGameConstants.AppID));
    }

    /// <summary>Raised after each regular synchronisation during the game, with whether it has succeeded.</summary>
    public event Action<bool>? ServerSyncEvent;

    public Device.User User { get; }

    /// <summary>Accounts and cloud saves.</summary>
    public TavrinServer TavrinServer { get; }

    /// <summary>The older game API.</summary>
    public WebService WebService { get; }

    public MABManager MABManager { get; }

    public AccountsDeleter AccountsDeleter { get; }

    public RemoteConfig RemoteConfig { get; } = new();

    public PropertyOverrideProviders PropertyOverrideProviders { get; }

    /// <summary>Advertisements for other games; null if there is no server for them, or this game has no id.</summary>
    public CrossPromo? CrossPromo { get; }

    /// <summary>Whether the requests before the start are still running. The game doesn't wait for those to the embedded server.</summary>
    public bool IsSyncingBeforeStart => _syncBeforeStart is { IsRunning: true };

    public bool LastSyncSuccess => WebService.LastSyncSuccess && (!RemoteConfig.IsAvailable || RemoteConfig.LastSyncSuccess);

    /// <summary>
    /// Requests settings, account and cloud save before the game starts, one after the other. Doesn't wait for the embedded server, because it has
    /// nothing new, and never waits longer than 30 seconds for others. Responses that arrive later apply from the next start.
    /// </summary>
    /// <param name="routineRunner">Runs the requests.</param>
    /// <param name="onServerSynced">Called after each of the five requests.</param>
    public IEnumerator SyncBeforeStart(RoutineRunner routineRunner, Action? onServerSynced = null)
    {
        _syncBeforeStart = routineRunner.BeginRoutine(Sync());
        var limit = new WaitRealSeconds(MaxSecondsBeforeStart);
        yield return new WaitUntil(() => ServerAddresses.Current.HasOnlyEmbeddedServer || !IsSyncingBeforeStart || !limit.KeepWaiting);
        TavrinServer.CloudStorage.EnablePullOnAuthenticationChange();

        IEnumerator Sync()
        {
            foreach (var request in (IEnumerator[])[
                WebService.SyncWithServer(), MABManager.SyncWithServer(), RemoteConfig.SyncWithServer(), TavrinServer.SyncWithServer(),
                TavrinServer.CloudStorage.SyncWithServer()])
            {
                yield return request;
                onServerSynced?.Invoke();
            }
        }
    }

    public IEnumerator SyncWithServer(Game game)
    {
        yield return WebService.SyncWithServerExtended(game);
        yield return RemoteConfig.SyncWithServer();

        // Signs the player in if that wasn't possible at the start, or if the session has expired.
        if (TavrinServer.HasSignInFailed)
            yield return TavrinServer.SyncWithServer();
        ServerSyncEvent?.Invoke(LastSyncSuccess);
    }

    public StorageDictionary Serialize()
    {
        TavrinServer.CloudStorage.Serialize();
        _storage.Set(WebServiceKey, WebService);
        _storage.Set(MABManagerKey, MABManager);
        _storage.Set(AccountsDeleterKey, AccountsDeleter);
        return _storage;
    }

    public void Release()
    {
        TavrinServer.Release();
        CrossPromo?.Release();
    }
}
