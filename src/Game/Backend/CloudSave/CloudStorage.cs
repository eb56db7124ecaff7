using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Synchronizes the town with the player's cloud save. After a player has signed in, the cloud save is read and compared with the local save, to
/// decide which of them counts. Until that is decided, nothing is pushed, so the cloud save stays as it is.
/// </summary>
public sealed partial class CloudStorage
{
    internal const string SaveGuidKey = "SaveGuid";
    internal const string SaveStateGuidKey = "SaveStateGuid";
    private const string SeenStateGuidKey = "SeenStateGuid";
    private const string PushedStateGuidKey = "PushedStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks";
    private const string UserIdKey = "UserId";

    private static readonly TimeSpan StartPullTimeout = TimeSpan.FromSeconds(10);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;
    // The account to which the local save belongs.
    private string? _ownerUserId;

    // The account to which that one was linked, or the same one if it wasn't. Empty if the server doesn't know it.
    private string _linkedOwnerUserId = "";

    // The account whose cloud save was read.
    private string? _readUserId;

    // The newest cloud save, and the newest that came from this device.
    private string _newestStateGuid = "";
    private string _deviceStateGuid = "";
    private bool _belongsToOtherPlayer;
    private bool _isFromArchive;
    private bool _isPulling;
    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        Archive = new CloudSaveArchive(server.API.CloudSavingAPI, storageController, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        Load();
    }

    /// <summary>Raised after the two saves were compared. <see cref="LastResolutionResult"/> keeps the result until it was handled.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    public CloudSaveArchive Archive { get; }

    /// <summary>The id of the town. It is the same in all its saves.</summary>
    public string SaveGuid { get; private set; } = "";

    /// <summary>
    /// When the town was last saved with changes of the player. Other saves don't count, so that an old copy of the town never seems to be
    /// the newer one.
    /// </summary>
    public DateTime UTCSaveTime { get; private set; }

    /// <summary>The cloud save, as it was last read.</summary>
    public TavrinCloudSaveData? LastCloudGameState { get; private set; }

    public ConflictSolution LastResolutionResult { get; private set; }

    /// <summary>Whether the cloud save of the signed-in player was read. Before that, nothing is pushed.</summary>
    public bool HasRead => _server.IsAuthenticated && _readUserId == UserId;

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the cloud save before the game starts, if the player is signed in by then, and makes this device the one that plays the town.</summary>
    public IEnumerator SyncWithServer()
    {
        if (!_server.IsAuthenticated)
            yield break;
        var deadline = AntiCheatDateTime.UtcNow + StartPullTimeout;
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
        Pull(takesOver: true);
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on, the cloud save is also read whenever a player signs in.</summary>
    public void EnablePullOnAuthenticationChange() => _pullsOnAuthenticationChange = true;

    /// <summary>Adds the ids, the time and the account to the save that is being written.</summary>
    public void Serialize()
    {
        var root = _storageController.CloudStorageRoot;
        var stateGuid = FindStateGuid();
        if (stateGuid != SavedStateGuid)
            UTCSaveTime = AntiCheatDateTime.UtcNow;
        _savedAt = Application.Current.Clock.RealTime;
        root.Set(SaveGuidKey, SaveGuid);
        root.Set(SaveStateGuidKey, stateGuid);
        root.Set(SeenStateGuidKey, _seenStateGuid);
        root.Set(PushedStateGuidKey, _pushedStateGuid);
        root.SetDateTime(SaveTimeKey, UTCSaveTime);

        // While the player is signed out or has to choose a town, the save keeps the account that it had.
        if (LastResolutionResult is ConflictSolution.None && HasRead)
            root.Set(UserIdKey, _ownerUserId = UserId);
    }

    /// <summary>Ends a conflict: the current town counts, and replaces the newest cloud save.</summary>
    public void ConflictResolved()
    {
        (LastResolutionResult, _seenStateGuid) = (ConflictSolution.None, _newestStateGuid);

        // The town has changes from before this start, which may take a while to upload.
        if (SavedStateGuid != _newestStateGuid)
            _unsentSince = double.NegativeInfinity;
    }

    /// <summary>
    /// Call it when the player has chosen between the local town and this cloud save. If a newer one was read since the question, it isn't replaced unseen:
    /// the server refuses the next push, and both are compared again.
    /// </summary>
    public void OnChosen(TavrinCloudSaveData save)
    {
        if (save != LastCloudGameState)
            _newestStateGuid = save.SaveStateGuid;
    }

    /// <summary>Replaces the local town by this save, from another device or from the archive, when the next game starts.</summary>
    public void PickCloud(TavrinCloudSaveData save, bool isFromArchive)
    {
        if (!isFromArchive)
            OnChosen(save);
        (LastCloudGameState, LastResolutionResult, _isFromArchive) = (save, ConflictSolution.PickCloud, isFromArchive);
    }

    /// <summary>
    /// Starts a game with the save that was chosen. If that save is damaged, or the game doesn't start with it, restores the local save and returns
    /// false.
    /// </summary>
    public bool TryStartPicked(Action start)
    {
        var (local, belongsToOtherPlayer) = (StorageController.StorageToString(_storageController.CloudStorageRoot), _belongsToOtherPlayer);
        TavrinCloudSaveData? picked = null;
        try
        {
            if (_belongsToOtherPlayer)
                ChangePlayer();
            if (LastResolutionResult is ConflictSolution.PickCloud)
            {
                picked = LastCloudGameState!;
                _storageController.LoadCloudStorage(Unpack(picked));
                Load();
                _restoredStateGuid = _isFromArchive ? picked.SaveStateGuid : "";
                ConflictResolved();

                // The device has no changes of its own any more, so a newer cloud save may replace this one without a question.
                if (!_isFromArchive)
                    (_hasConflictingChanges, _unsentSince) = (false, null);
            }
            start();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The cloud save can't be used: {exception}");
            _storageController.LoadCloudStorage(local);
            Load();
            (_belongsToOtherPlayer, _restoredStateGuid) = (belongsToOtherPlayer, "");

            // If a save from the archive is damaged, the player keeps the local town without being asked.
            if (_isFromArchive)
                ConflictResolved();
            else if (picked != null)
                TryOlderSaves(picked);
            else
                LastResolutionResult = ConflictSolution.Unknown;
            return false;
        }
    }

    // The id of the state only changes if the player has done something. What happens by itself, such as a finished construction, happens on every
    // device.
    private string FindStateGuid() =>
        IsPlayedElsewhere && !_hasConflictingChanges ? _seenStateGuid
        : HasPlayed || SavedStateGuid == "" ? $"{Guid.NewGuid()}"
        : SavedStateGuid;

    private void Load()
    {
        var root = _storageController.CloudStorageRoot;
        SaveGuid = root.Get(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
        UTCSaveTime = root.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        _seenStateGuid = root.Get(SeenStateGuidKey, "");
        _pushedStateGuid = root.Get(PushedStateGuidKey, "");
        _ownerUserId = root.Get<string?>(UserIdKey, null);
    }

    private static string Unpack(TavrinCloudSaveData save)
    {
        var text = TavrinStringCompression.Unpack(save.GamePayloadBase64);
        return StorageController.StringToStorage(text, out var root)
            && root.GetStorageDict(StorageController.GameRootKey).InternalDictionary.Count > 0
                ? text
                : throw new InvalidDataException("The save contains no game");
    }

    /// <summary>Stores the local save on this device for the player to whom it belongs, and loads that of the new player.</summary>
    private void ChangePlayer()
    {
        if (!TryKeepForOwner())
            throw new IOException("The save of the previous player couldn't be stored");
        _storageController.LoadCloudStorage(StorageController.StorageToString(SignedOutSaves.Get(UserId)));
        Load();
        _belongsToOtherPlayer = false;
        LastResolutionResult = Compare() is var solution and not ConflictSolution.Unknown ? solution : ConflictSolution.AskPlayer;
        if (LastResolutionResult is ConflictSolution.PickLocal)
            ConflictResolved();
    }

    /// <summary>Lets a player who has no save yet continue with the local town. Its previous player keeps a copy on this device.</summary>
    private void ShareTown()
    {
        // This save still belongs to the previous player.
        LastResolutionResult = ConflictSolution.Unknown;
        _storageController.Save();
        if (!_storageController.IsSaved || !TryKeepForOwner())
            return;

        // Without these ids, the two copies count as different towns. If the two accounts are linked later, the player has to choose one.
        var root = _storageController.CloudStorageRoot;
        root.Remove(SaveGuidKey);
        root.Remove(SaveStateGuidKey);
        root.Remove(SeenStateGuidKey);
        Load();
        _belongsToOtherPlayer = false;
        Publish(ConflictSolution.PickLocal);
    }

    /// <summary>Stores the local save on this device until its player signs in again. Returns false if the file can't be written.</summary>
    private bool TryKeepForOwner()
    {
        // A player who has linked the account signs in to the other one from now on. If that one has a save here too, it must not be replaced.
        var userId = _linkedOwnerUserId == "" || SignedOutSaves.Has(_linkedOwnerUserId) ? _ownerUserId! : _linkedOwnerUserId;
        return SignedOutSaves.TryPut(userId, _storageController.CloudStorageRoot);
    }
}
