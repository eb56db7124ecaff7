using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Keeps a copy of the town on the server: pushes each local save. When a player signs in, first reads the cloud save and compares it with the town on this
/// device. Nothing is pushed before that has happened and <see cref="LastResolutionResult"/> was handled.
/// </summary>
public sealed class CloudStorage
{
    internal const string SaveGuidKey = "SaveGuid";
    internal const string SaveStateGuidKey = "SaveStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks", UserIdKey = "UserId", SeenStateGuidKey = "SeenStateGuid";

    // Longer than the interval between two saves, so that one of them contains all that follows from the last click.
    private const double MaxPauseSeconds = 70;

    private static readonly TimeSpan StartPullTimeout = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan LastPushTimeout = TimeSpan.FromSeconds(2);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;

    // The player whose cloud save was read; null before that.
    private string? _readUserId;

    // The last save that was sent, until the server has confirmed it.
    private TavrinCloudGameState? _pushed;

    private bool _isPulling, _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        OnTownLoaded();

        // The newest save was damaged, and this older one may lack what the cloud save has. Without an account, it never replaces that one without a question.
        if (storageController.DamageNotice != null)
            Town.Remove(UserIdKey);
    }

    /// <summary>Raised after the two saves were compared.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    /// <summary>The id of the town. It is the same in all its saves.</summary>
    public string SaveGuid => Town.Get(SaveGuidKey, "");

    /// <summary>When the player's last changes were saved.</summary>
    public DateTime UTCSaveTime => Town.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);

    /// <summary>The cloud save, as it was last read; null if there is none.</summary>
    public CloudGameState? LastCloudGameState { get; private set; }

    /// <summary>The result of the last comparison, until it was handled.</summary>
    public ConflictSolution LastResolutionResult { get; private set; }

    /// <summary>Whether the cloud save of the signed-in player was read.</summary>
    public bool HasRead => _server.IsAuthenticated && _readUserId == UserId;

    /// <summary>
    /// Whether the open town belongs to the signed-in account: the cloud save was read, and no conflict is open. Before that, nothing about the town is sent to
    /// the server.
    /// </summary>
    public bool IsTownOfAccount => HasRead && LastResolutionResult is ConflictSolution.None;

    public bool IsPushing { get; private set; }

    private StorageDictionary Town => _storageController.CloudStorageRoot;

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the cloud save before the game starts, if the player is signed in by then.</summary>
    public IEnumerator SyncWithServer()
    {
        if (!_server.IsAuthenticated)
            yield break;
        if (!_isPulling)
            Pull();
        var deadline = AntiCheatDateTime.UtcNow + StartPullTimeout;
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on, the cloud save is also read whenever a player signs in.</summary>
    public void EnablePullOnAuthenticationChange() => _pullsOnAuthenticationChange = true;

    /// <summary>Adds ids, time and account to the save that is being written.</summary>
    public void Serialize()
    {
        // What the town does by itself happens on every device. So a save without any changes of the player is no newer than the last one.
        if (Application.Current.Clock.RealTime - Application.Current.Events.LastUse < MaxPauseSeconds || !Town.Contains(SaveStateGuidKey))
        {
            Town.Set(SaveStateGuidKey, $"{Guid.NewGuid()}");
            Town.SetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        }
        if (LastResolutionResult is not ConflictSolution.None)
            return;
        if (HasRead)
            Town.Set(UserIdKey, UserId);
        else if (!_server.AuthenticationController.AuthenticationAllowed)
            Town.Remove(UserIdKey);
    }

    /// <summary>Pushes the last local save, unless a conflict is open or another push is running.</summary>
    public void TryPush()
    {
        if (IsPushing || !PreparePush())
            return;
        var getSave = _storageController.GetSavedCloudStorage();
        IsPushing = true;
        _server.API.CloudSavingAPI.PushCloudStorage(
            () => _pushed = TavrinCloudGameState.Pack(getSave()),
            Town.Get(SeenStateGuidKey, ""),
            _deviceId,
            _ =>
            {
                IsPushing = false;
                Town.Set(SeenStateGuidKey, _pushed!.SaveStateGuid);
                _pushed = null;
            },
            error =>
            {
                IsPushing = false;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

                // The server has a newer save, which must be read first.
                if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageNotOwned)
                    Pull();
            });
    }

    /// <summary>Saves the town, and waits up to two seconds until the server has the save.</summary>
    public void SaveAndPush()
    {
        // Keeps the save from starting a push in the background.
        var wasPushing = IsPushing;
        IsPushing = true;
        _storageController.Save();
        PushBeforeLeaving();
        IsPushing = wasPushing;
    }

    /// <summary>Pushes the last local save before the game ends or pauses. Waits up to two seconds, because no frames run after that.</summary>
    public void PushBeforeLeaving()
    {
        if (!PreparePush())
            return;
        var state = TavrinCloudGameState.Pack(_storageController.GetSavedCloudStorage()());
        var error = Push(Town.Get(SeenStateGuidKey, ""));

        // The server may have received the previous push although its response hasn't arrived.
        if (error is { ErrorCode: TavrinAPIResponseCode.CloudStorageNotOwned } && _pushed is { } pushed)
            error = Push(pushed.SaveStateGuid);
        if (error == null)
            Town.Set(SeenStateGuidKey, state.SaveStateGuid);
        else
            error.LogErrorResponse(nameof(CloudStorage), "Failed to push cloud storage.");

        TavrinErrorResponse? Push(string seen) => _server.API.CloudSavingAPI.PushAndWait(state, seen, _deviceId, LastPushTimeout);
    }

    /// <summary>Ends a conflict: the town on this device counts, and replaces the cloud save.</summary>
    public void ConflictResolved()
    {
        LastResolutionResult = ConflictSolution.None;
        Town.Set(SeenStateGuidKey, LastCloudGameState?.SaveStateGuid ?? "");
    }

    /// <summary>
    /// Call it when the player has chosen the cloud save. Reads it again, because another device may have continued it since the question. It replaces the town
    /// on this device when the next game starts.
    /// </summary>
    public void PickCloud(Action onPicked)
    {
        var seen = LastCloudGameState;
        _server.API.CloudSavingAPI.GetCloudStorage(response => Pick(Read(response) ?? seen), _ => Pick(seen));

        void Pick(CloudGameState? cloud)
        {
            // Otherwise, another player has signed in meanwhile.
            if (LastCloudGameState == seen)
                (LastCloudGameState, LastResolutionResult) = (cloud, ConflictSolution.PickCloud);
            onPicked();
        }
    }

    /// <summary>
    /// Starts a game with the cloud save. If that one is damaged, or the game doesn't start with it, restores the town on this device and returns false.
    /// </summary>
    public bool TryStartPicked(Action start)
    {
        var town = StorageController.StorageToString(Town);
        try
        {
            _storageController.LoadCloudStorage(TavrinStringCompression.Unpack(LastCloudGameState!.SaveGameBlob));
            OnTownLoaded();
            start();
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The cloud save can't be used: {exception}");
            _storageController.LoadCloudStorage(town);
            OnTownLoaded();
            LastResolutionResult = ConflictSolution.AskPlayer;
            return false;
        }
        ConflictResolved();
        _storageController.Save();
        return true;
    }

    private void OnAccountChanged()
    {
        (_readUserId, LastCloudGameState, LastResolutionResult) = (null, null, ConflictSolution.None);
        if (_server.IsAuthenticated && _pullsOnAuthenticationChange)
            Pull();
    }

    // Returns whether the last local save can be pushed. If the cloud save couldn't be read before, tries that again.
    private bool PreparePush()
    {
        if (_isPulling || LastResolutionResult is not ConflictSolution.None || !_server.IsAuthenticated || !_storageController.IsSaved)
            return false;
        if (HasRead)
            return Town.Get(SaveStateGuidKey, "") != Town.Get(SeenStateGuidKey, "");
        if (_pullsOnAuthenticationChange)
            Pull();
        return false;
    }

    private void Pull()
    {
        _isPulling = true;
        _server.API.CloudSavingAPI.GetCloudStorage(
            response =>
            {
                _isPulling = false;
                OnPulled(response);
            },
            error =>
            {
                _isPulling = false;
                error.LogErrorResponse(nameof(CloudStorage), "Failed to pull cloudstorage");
                if (error.ErrorCode is TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion)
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
        LastCloudGameState = Read(response);
        if (LastCloudGameState != null)
            Publish(Compare(LastCloudGameState));
        else
            Town.Remove(SeenStateGuidKey);
    }

    private static CloudGameState? Read(TavrinGetCloudStorageResponse response) =>
        response.CloudSaveData is { GamePayloadBase64: not "" } save ? new CloudGameState(save) : null;

    private ConflictSolution Compare(CloudGameState cloud)
    {
        // The embedded server has only one player, whose account changes if the game has lost its secret.
        var signedUserId = ServerAddresses.Current.HasOwnBackend ? UserId : Town.Get(UserIdKey, "");
        var solution = Resolve(
            new LocalGameState(
                signedUserId, SaveGuid, Town.Get(SaveStateGuidKey, ""), Town.Get(SeenStateGuidKey, ""), _deviceId, TavrinBackendInstance.GameVersion,
                UTCSaveTime),
            cloud);
        return solution is ConflictSolution.AskPlayer or ConflictSolution.Unknown && IsFromNewerGame(cloud) ? ConflictSolution.InvalidGameVersion : solution;
    }

    private static bool IsFromNewerGame(CloudGameState cloud)
    {
        try
        {
            StorageController.ReadCloudStorage(TavrinStringCompression.Unpack(cloud.SaveGameBlob));
            return false;
        }
        catch (NewerVersionException)
        {
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The cloud save is damaged: {exception.Message}");
            return false;
        }
    }

    private void Publish(ConflictSolution solution)
    {
        LastResolutionResult = solution;
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }

    private void OnTownLoaded()
    {
        if (SaveGuid == "")
            Town.Set(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
    }
}
