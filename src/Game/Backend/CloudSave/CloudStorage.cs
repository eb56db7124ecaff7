using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Keeps the town on the server too. Nothing is pushed for an account before its town there was read: then a comparison says whether the two
/// belong together, and while that is open, the town on the server stays as it is.
/// </summary>
public sealed class CloudStorage
{
    private const string SaveGuidKey = "SaveGuid";
    private const string SaveStateGuidKey = "SaveStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks";
    private const string UserIdKey = "UserId";

    private static readonly TimeSpan LongestStartPull = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan LongestLastPush = TimeSpan.FromSeconds(2);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;
    private string? _signedUserId;
    private string? _readUserId;
    private string _lastSeenStateGuid = "";
    private TavrinCloudGameState? _pushed;
    private bool _isPulling;
    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        Load();
    }

    /// <summary>A comparison was made. What it says waits in <see cref="LastResolutionResult"/> until somebody has acted on it.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    /// <summary>The town, from its first save on.</summary>
    public string SaveGuid { get; private set; } = "";

    public DateTime UTCSaveTime { get; private set; }

    /// <summary>The town on the server, as it was last read.</summary>
    public TavrinCloudSaveData? LastCloudGameState { get; private set; }

    /// <summary>Whether that town was given up before, and is only looked at again.</summary>
    public bool IsFromArchive { get; private set; }

    public ConflictSolution LastResolutionResult { get; private set; }

    /// <summary>Whether it is known which town the player has on the server. Before that nothing is pushed.</summary>
    public bool HasRead => _server.IsAuthenticated && _readUserId == UserId;

    public bool IsPushing { get; private set; }

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the town on the server before the game starts, if the player is signed in by then.</summary>
    public IEnumerator SyncWithServer()
    {
        if (!_server.IsAuthenticated)
            yield break;
        if (!_isPulling)
            Pull();
        var deadline = AntiCheatDateTime.UtcNow + LongestStartPull;
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on whoever signs in sees his town on the server too.</summary>
    public void EnablePullOnAuthenticationChange() => _pullsOnAuthenticationChange = true;

    /// <summary>Pushes what was just saved, when nothing speaks against it.</summary>
    public void TryPush(int playerLevel)
    {
        if (IsPushing || !PreparePush())
            return;
        (IsPushing, _pushed) = (true, null);
        var getTown = _storageController.GetSavedCloudStorage();
        _server.API.CloudSavingAPI.PushCloudStorage(
            () => _pushed = Pack(getTown(), playerLevel),
            _lastSeenStateGuid,
            _deviceId,
            _ =>
            {
                IsPushing = false;
                _lastSeenStateGuid = _pushed?.SaveStateGuid ?? _lastSeenStateGuid;
            },
            error =>
            {
                IsPushing = false;
                OnPushFailed(error);
            });
    }

    /// <summary>Pushes what was just saved while no frames run, and waits a moment for it.</summary>
    public void PushBeforeLeaving(int playerLevel)
    {
        if (!PreparePush())
            return;
        var state = Pack(_storageController.GetSavedCloudStorage()(), playerLevel);
        var error = Push(_lastSeenStateGuid);

        // The push before this one may have arrived without its answer.
        if (error is { ErrorCode: TavrinAPIResponseCode.CloudStorageNotOwned } && _pushed is { } pushed)
            error = Push(pushed.SaveStateGuid);
        if (error == null)
            (_lastSeenStateGuid, _pushed) = (state.SaveStateGuid, null);
        else
            error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

        TavrinErrorResponse? Push(string lastSeen) => _server.API.CloudSavingAPI.PushAndWait(state, lastSeen, _deviceId, LongestLastPush);
    }

    /// <summary>Stamps the town while it is being saved.</summary>
    public void Serialize()
    {
        var root = _storageController.CloudStorageRoot;
        UTCSaveTime = AntiCheatDateTime.UtcNow;
        root.Set(SaveGuidKey, SaveGuid);
        root.Set(SaveStateGuidKey, $"{Guid.NewGuid()}");
        root.SetDateTime(SaveTimeKey, UTCSaveTime);

        // While the player has to choose, or the server can't be reached, the town keeps the account that it had.
        if (LastResolutionResult is not ConflictSolution.None)
            return;
        if (UserId != "")
            root.Set(UserIdKey, _signedUserId = UserId);
        else if (!_server.AuthenticationController.AuthenticationAllowed)
            root.Remove(UserIdKey);
    }

    /// <summary>Lays the town of the server aside, since that of this device takes its place.</summary>
    public void ArchiveCloud(Action onSuccess, Action onError)
    {
        if (LastCloudGameState is { } cloud)
            Archive(() => new TavrinCloudGameState(cloud.SaveGuid, cloud.SaveStateGuid, cloud.PlayerLevel, cloud.GamePayloadBase64), onSuccess, onError);
        else
            onSuccess();
    }

    /// <summary>Fetches the town that was laid aside last, and asks the player whether he wants it back.</summary>
    public void PullArchived(Action onSuccess, Action onNone) => _server.API.CloudSavingAPI.GetArchivedCloudStorage(
        response =>
        {
            if (response.CloudSaveData is not { GamePayloadBase64: not "" } archived || !HasRead)
            {
                onNone();
                return;
            }
            (LastCloudGameState, IsFromArchive) = (archived, true);
            Publish(ConflictSolution.AskPlayer);
            onSuccess();
        },
        error =>
        {
            error.LogErrorResponse(nameof(CloudStorage), "Failed to fetch an archived town.");
            onNone();
        });

    /// <summary>Lays the town of this device aside, as it was last saved.</summary>
    public void ArchiveLocal(int playerLevel, Action onSuccess, Action onError)
    {
        var getTown = _storageController.GetSavedCloudStorage();
        Archive(() => Pack(getTown(), playerLevel), onSuccess, onError);
    }

    /// <summary>
    /// Puts the town of the server in the place of that on this device. One that makes no sense, or with which the game doesn't start, changes
    /// nothing.
    /// </summary>
    public bool TryLoadLastCloudSaveGame(Action start)
    {
        var old = StorageController.StorageToString(_storageController.CloudStorageRoot);
        try
        {
            var text = TavrinStringCompression.Unpack(LastCloudGameState?.GamePayloadBase64 ?? "");
            if (!StorageController.StringToStorage(text, out var root)
                || root.GetStorageDict(StorageController.GameRootKey).InternalDictionary.Count == 0)
                throw new InvalidDataException("It holds no game");
            _storageController.LoadCloudStorage(text);
            start();
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The town on the server can't be used: {exception}");
            _storageController.LoadCloudStorage(old);
            return false;
        }
        finally
        {
            Load();
        }
        return true;
    }

    /// <summary>The comparison was acted upon.</summary>
    public void ConflictResolved() => LastResolutionResult = ConflictSolution.None;

    private static TavrinCloudGameState Pack(StorageDictionary town, int playerLevel) => new(
        town.Get(SaveGuidKey, ""),
        town.Get(SaveStateGuidKey, ""),
        playerLevel,
        TavrinStringCompression.Pack(StorageController.StorageToString(town)));

    private void Load()
    {
        var root = _storageController.CloudStorageRoot;
        SaveGuid = root.Get(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
        UTCSaveTime = root.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        _signedUserId = root.Get<string?>(UserIdKey, null);
    }

    private void OnAccountChanged()
    {
        if (_server.IsAuthenticated && _pullsOnAuthenticationChange)
            Pull();
    }

    // A town that couldn't be read is tried again instead.
    private bool PreparePush()
    {
        if (_isPulling || !_server.IsAuthenticated || _storageController.StorageWarning is not StorageWarning.None)
            return false;
        if (HasRead)
            return LastResolutionResult is ConflictSolution.None;
        if (_pullsOnAuthenticationChange)
            Pull();
        return false;
    }

    private void OnPushFailed(TavrinErrorResponse error)
    {
        error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

        // Another device was faster: what it did must be seen first.
        if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
            Pull();
    }

    private void Pull()
    {
        var userId = UserId;
        (_isPulling, _readUserId) = (true, null);
        _server.API.CloudSavingAPI.GetCloudStorage(
            response =>
            {
                _isPulling = false;
                if (userId == UserId)
                    OnPulled(response);
            },
            error =>
            {
                _isPulling = false;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to pull cloudstorage");
                if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion && userId == UserId)
                    Publish(ConflictSolution.InvalidGameVersion);
            });
    }

    private void OnPulled(TavrinGetCloudStorageResponse response)
    {
        if (response.ResponseCode is not (TavrinAPIResponseCode.OK or TavrinAPIResponseCode.CloudStorageNotFound))
        {
            Log.Error($"[CloudStorage]: Pulling cloud storage returned an error: {response.ResponseCode}: {response.ResponseMessage}");
            return;
        }
        _readUserId = UserId;
        (LastCloudGameState, IsFromArchive) = (response.CloudSaveData is { GamePayloadBase64: not "" } cloud ? cloud : null, false);
        _lastSeenStateGuid = LastCloudGameState?.SaveStateGuid ?? "";
        if (LastCloudGameState == null)
            LastResolutionResult = ConflictSolution.None;
        else
            Publish(Resolve(new LocalGameState(_signedUserId, SaveGuid, _deviceId, UTCSaveTime), LastCloudGameState));
    }

    private void Publish(ConflictSolution solution)
    {
        LastResolutionResult = solution;
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }

    private void Archive(Func<TavrinCloudGameState> getState, Action onSuccess, Action onError) =>
        _server.API.CloudSavingAPI.ArchiveCloudStorage(getState, _deviceId, _ => onSuccess(), error =>
        {
            error.LogErrorResponse(nameof(CloudStorage), "Failed to archive a town.");
            onError();
        });
}
