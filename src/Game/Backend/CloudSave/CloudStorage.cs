using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;
using Harborside.Protocol;
using static Harborside.Game.Backend.CloudSaveStep;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Keeps a copy of the town on the server: pushes each local save. When a player signs in, first reads the cloud save and compares it with the town on this
/// device. <see cref="Step"/> tells how far that is.
/// </summary>
public sealed partial class CloudStorage
{
    internal const string SaveGuidKey = "SaveGuid";
    internal const string SaveStateGuidKey = "SaveStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks";
    private const string OwnerNameKey = "TownOwner";

    // Older versions saved the last account in the town.
    private const string UserIdKey = "UserId";

    // Longer than the interval between two saves, so that one of them contains all that follows from the last click.
    private const double MaxPauseSeconds = 70;

    private static readonly DebugUtility Debug = new(nameof(CloudStorage));

    private static readonly TimeSpan StartPullTimeout = TimeSpan.FromSeconds(10);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;

    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        _storageController = storageController;
        _server = server;
        _deviceId = deviceId;
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;

        // The cloud save may contain what was lost with the damaged save. As another town, this one never replaces it without a question.
        if (storageController.IsFallback)
            Town.Remove(SaveGuidKey);
        OnTownLoaded();
    }

    /// <summary>Raised after the two saves were compared.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    /// <summary>The id of the town. It is the same in all its saves.</summary>
    public string SaveGuid => Town.Get(SaveGuidKey, "");

    /// <summary>The name of the player to whose account the town belonged last; empty if it never had one.</summary>
    public string OwnerName => _storageController.ForeverRoot.Get(OwnerNameKey, "");

    /// <summary>When the player's last changes were saved.</summary>
    public DateTime UTCSaveTime => Town.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);

    // Being signed out isn't stored, because a session can expire without an event.
    public CloudSaveStep Step { get => IsAllowedToPull ? field : SignedOut; private set; }

    /// <summary>The cloud save, as it was last read; null if there is none.</summary>
    public CloudGameState? LastCloudGameState { get; private set; }

    /// <summary>The result of the last comparison, until it was handled.</summary>
    public ConflictSolution LastResolutionResult => Step switch
    {
        LocalChosen => ConflictSolution.PickLocal,
        Conflict => ConflictSolution.AskPlayer,
        CloudChosen => ConflictSolution.PickCloud,
        NewerGame => ConflictSolution.InvalidGameVersion,
        _ => ConflictSolution.None,
    };

    /// <summary>Whether the open town belongs to the signed-in account. Before that, nothing about the town is sent to the server.</summary>
    public bool IsTownOfAccount => Step is Owned;

    /// <summary>Whether the cloud save can be read: a player is signed in.</summary>
    public bool IsAllowedToPull => _server.IsAuthenticated;

    private StorageDictionary Town => _storageController.CloudStorageRoot;

    // The accounts to which the town belongs, by the addresses of their servers. Not part of the town, because no server should learn of another one.
    private StorageDictionary Accounts => _storageController.ForeverRoot.GetStorageDict("TownAccounts");

    private bool IsTownOfUser => Accounts.InternalDictionary.ContainsValue(UserId) || Town.Get(UserIdKey, "") == UserId;

    private string SaveStateGuid => Town.Get(SaveStateGuidKey, "");

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the cloud save before the game starts, if the player is signed in by then.</summary>
    public IEnumerator SyncWithServer()
    {
        if (Step is not (SignedOut or Reading or Unlinked))
            Pull();
        var deadline = AntiCheatDateTime.UtcNow + StartPullTimeout;
        yield return new WaitUntil(() => Step is not Reading || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on, the cloud save is also read whenever a player signs in.</summary>
    public void EnablePullOnAuthenticationChange() => _pullsOnAuthenticationChange = true;

    /// <summary>Adds ids, time and account to the save that is being written.</summary>
    public void Serialize()
    {
        // What the town does by itself happens on every device. So a save without any changes of the player is no newer than the last one.
        if (Application.Current.Clock.RealTime - Application.Current.Events.LastUse < MaxPauseSeconds || SaveStateGuid == "")
        {
            Town.Set(SaveStateGuidKey, $"{Guid.NewGuid()}");
            Town.SetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        }

        // The embedded server needs no account. On others, nothing changes as long as it isn't clear to whom the town belongs.
        if (ServerAddresses.Current.HasOwnBackend || (!IsTownOfAccount && _server.AuthenticationController.AuthenticationAllowed))
            return;

        // After another player has signed in, or this one has signed out, the town may not continue the saves on other servers any more.
        var (address, user) = (ChosenServer.Current.NameSuffix, IsTownOfAccount ? UserId : "");
        if (Accounts.Get(address, user) != user)
            Accounts.InternalDictionary.Clear();
        if (user != "")
        {
            Accounts.Set(address, user);
            _storageController.ForeverRoot.Set(OwnerNameKey, _server.CachedMasterAccountUserData!.DisplayName);
        }
        Town.Remove(UserIdKey);
    }

    /// <summary>Reads the cloud save and compares it with the town on this device.</summary>
    /// <param name="onCompared">Called after <see cref="ConflictResolutionCompleteEvent"/>.</param>
    public void Pull(Action? onCompared = null, Action<TavrinErrorResponse>? onError = null)
    {
        (Step, LastCloudGameState) = (Reading, null);
        _server.API.CloudSavingAPI.GetCloudStorage(
            response =>
            {
                OnPullCompleted(response);
                onCompared?.Invoke();
            },
            error =>
            {
                error.LogErrorResponse(nameof(CloudStorage), "Failed to pull cloudstorage");
                if (Step is Reading)
                    Step = error.ErrorCode is TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion ? NewerGame : NotRead;
                onError?.Invoke(error);
            });
    }

    /// <summary>Keeps the town on this device. The save in the next frame pushes it.</summary>
    public void ConflictResolved()
    {
        Step = Owned;
        _storageController.SaveSoon();
    }

    /// <summary>Call it when the player has chosen the cloud save. The next change to the game scene loads it.</summary>
    public void PickCloud() => Step = CloudChosen;

    /// <summary>
    /// Starts a game with the cloud save that was read last. If that one is damaged, or the game doesn't start with it, restores the town on this device and
    /// returns false.
    /// </summary>
    public bool LoadLastCloudSaveGame(Action startGame)
    {
        var town = StorageController.StorageToString(Town);
        try
        {
            if (!TavrinCloudSavingExtensions.TryDecompressSaveData(LastCloudGameState!.SaveGameBlob, out var saveData))
                throw new InvalidDataException("It can't be unpacked");
            _storageController.LoadCloudStorage(saveData);
            OnTownLoaded();

            // A notice about a damaged save is about the town that is being replaced.
            _storageController.OnDamageNoticeRead();
            startGame();

            // It doesn't continue the saves on other servers.
            Accounts.InternalDictionary.Clear();
        }
        catch (Exception exception)
        {
            Debug.LogError($"The cloud save can't be used: {exception}");
            _storageController.LoadCloudStorage(town);
            OnTownLoaded();
            Step = Conflict;
            return false;
        }
        ConflictResolved();
        return true;
    }

    private void OnAccountChanged()
    {
        (Step, LastCloudGameState) = (NotRead, null);
        if (IsAllowedToPull && _pullsOnAuthenticationChange)
            Pull();
    }

    private void OnPullCompleted(TavrinGetCloudStorageResponse response)
    {
        // The player has left since the request.
        if (Step is SignedOut or Unlinked)
            return;
        if (response.ResponseCode is not (TavrinAPIResponseCode.OK or TavrinAPIResponseCode.CloudStorageNotFound))
        {
            Log.Error($"[CloudStorage]: Pulling cloud storage returned an error: {response.ResponseCode}: {response.ResponseMessage}");
            Step = NotRead;
            return;
        }
        LastCloudGameState = response.CloudSaveData is { GamePayloadBase64: not "" } save ? new CloudGameState(save) : null;
        _cloudStateGuid = LastCloudGameState?.SaveStateGuid ?? "";
        if (LastCloudGameState == null)
        {
            Step = Owned;
            return;
        }
        var local = new LocalGameState(
            IsTownOfUser ? UserId : "", SaveGuid, SaveStateGuid, _deviceId, TavrinBackendInstance.GameVersion, UTCSaveTime,
            ServerAddresses.Current.HasOwnBackend);
        var solution = Resolve(local, LastCloudGameState);
        Step = solution switch
        {
            ConflictSolution.PickLocal => LocalChosen,
            ConflictSolution.InvalidGameVersion => NewerGame,
            _ => Conflict,
        };
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }

    private void OnTownLoaded()
    {
        if (SaveGuid == "")
            Town.Set(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
    }
}
