using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Keeps the town on the server too, where one computer at a time plays it. Nothing is pushed for an account before its town there was read:
/// then a comparison says which of the two counts, and while that is open, the town on the server stays as it is.
/// </summary>
public sealed partial class CloudStorage
{
    internal const string SaveGuidKey = "SaveGuid";
    internal const string SaveStateGuidKey = "SaveStateGuid";
    private const string SeenStateGuidKey = "SeenStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks";
    private const string UserIdKey = "UserId";

    private static readonly TimeSpan LongestStartPull = TimeSpan.FromSeconds(10);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;
    private string? _signedUserId;
    private string? _readUserId;
    private string _newestStateGuid = "";
    private string _deviceStateGuid = "";
    private bool _isSomebodyElses;
    private bool _isFromDrawer;
    private bool _isPulling;
    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        Archive = new CloudSaveArchive(server.API.CloudSavingAPI, storageController, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        Load();
    }

    /// <summary>A comparison was made. What it says waits in <see cref="LastResolutionResult"/> until somebody has acted on it.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    public CloudSaveArchive Archive { get; }

    /// <summary>The town, from its first save on.</summary>
    public string SaveGuid { get; private set; } = "";

    public DateTime UTCSaveTime { get; private set; }

    /// <summary>The town on the server, as it was last read.</summary>
    public TavrinCloudSaveData? LastCloudGameState { get; private set; }

    public ConflictSolution LastResolutionResult { get; private set; }

    /// <summary>Whether it is known which town the player has on the server. Before that nothing is pushed.</summary>
    public bool HasRead => _server.IsAuthenticated && _readUserId == UserId;

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the town on the server before the game starts, if the player is signed in by then. From now on he plays here.</summary>
    public IEnumerator SyncWithServer()
    {
        if (!_server.IsAuthenticated)
            yield break;
        var deadline = AntiCheatDateTime.UtcNow + LongestStartPull;
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
        Pull(takesOver: true);
        yield return new WaitUntil(() => !_isPulling || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on whoever signs in sees his town on the server too.</summary>
    public void EnablePullOnAuthenticationChange() => _pullsOnAuthenticationChange = true;

    /// <summary>Stamps the town while it is being saved.</summary>
    public void Serialize()
    {
        var root = _storageController.CloudStorageRoot;
        (UTCSaveTime, _savedAt) = (AntiCheatDateTime.UtcNow, Application.Current.Clock.RealTime);
        root.Set(SaveGuidKey, SaveGuid);
        root.Set(SaveStateGuidKey, FindStateGuid());
        root.Set(SeenStateGuidKey, _seenStateGuid);
        root.SetDateTime(SaveTimeKey, UTCSaveTime);

        // A town keeps the account that it had while its player is signed out, or has to choose.
        if (LastResolutionResult is ConflictSolution.None && HasRead)
            root.Set(UserIdKey, _signedUserId = UserId);
    }

    /// <summary>The town here is the one that counts.</summary>
    public void ConflictResolved() => (LastResolutionResult, _seenStateGuid) = (ConflictSolution.None, _newestStateGuid);

    /// <summary>With the next game this town, from the other computer or out of the drawer, takes the place of the one here.</summary>
    public void PickCloud(TavrinCloudSaveData town, bool isFromDrawer) =>
        (LastCloudGameState, LastResolutionResult, _isFromDrawer) = (town, ConflictSolution.PickCloud, isFromDrawer);

    /// <summary>
    /// Starts a game with the town that the comparison picked. One that makes no sense, or with which the game doesn't start, changes nothing.
    /// </summary>
    public bool TryStartPicked(Action start)
    {
        var (old, isSomebodyElses) = (StorageController.StorageToString(_storageController.CloudStorageRoot), _isSomebodyElses);
        TavrinCloudSaveData? picked = null;
        try
        {
            if (_isSomebodyElses)
                ChangePlayer();
            if (LastResolutionResult is ConflictSolution.PickCloud)
            {
                picked = LastCloudGameState!;
                _storageController.LoadCloudStorage(Unpack(picked));
                Load();
                _takenOutStateGuid = _isFromDrawer ? picked.SaveStateGuid : "";
                ConflictResolved();
            }
            start();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The town on the server can't be used: {exception}");
            _storageController.LoadCloudStorage(old);
            Load();
            (_isSomebodyElses, _takenOutStateGuid) = (isSomebodyElses, "");

            // Nobody is asked again when the town from the drawer was no good.
            if (_isFromDrawer)
                ConflictResolved();
            else if (picked != null)
                FindOlder(picked);
            else
                LastResolutionResult = ConflictSolution.Unknown;
            return false;
        }
    }

    // What a town does by itself, it does on every computer. Only what its player did makes it another one.
    private string FindStateGuid() =>
        IsPlayedElsewhere && !_hasPlayedAlone ? _seenStateGuid
        : HasPlayed || SavedStateGuid == "" ? $"{Guid.NewGuid()}"
        : SavedStateGuid;

    private void Load()
    {
        var root = _storageController.CloudStorageRoot;
        SaveGuid = root.Get(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
        UTCSaveTime = root.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        _seenStateGuid = root.Get(SeenStateGuidKey, "");
        _signedUserId = root.Get<string?>(UserIdKey, null);
    }

    private static string Unpack(TavrinCloudSaveData town)
    {
        var text = TavrinStringCompression.Unpack(town.GamePayloadBase64);
        return StorageController.StringToStorage(text, out var root)
            && root.GetStorageDict(StorageController.GameRootKey).InternalDictionary.Count > 0
                ? text
                : throw new InvalidDataException("It holds no game");
    }

    /// <summary>Lays the town here aside for its owner, and goes on with what the new player has.</summary>
    private void ChangePlayer()
    {
        if (!SignedOutSaves.TryPut(_signedUserId!, _storageController.CloudStorageRoot))
            throw new IOException("The town of another player can't be laid aside");
        _storageController.LoadCloudStorage(SignedOutSaves.Take(UserId));
        Load();
        _isSomebodyElses = false;
        LastResolutionResult = Judge() is var solution and not ConflictSolution.Unknown ? solution : ConflictSolution.AskPlayer;
        if (LastResolutionResult is ConflictSolution.PickLocal)
            ConflictResolved();
    }

    /// <summary>A new player goes on with the town here. Whoever it belonged to finds it on this computer as it is now.</summary>
    private void ShareTown()
    {
        // What is saved now is still the owner's.
        LastResolutionResult = ConflictSolution.Unknown;
        _storageController.Save();
        var root = _storageController.CloudStorageRoot;
        if (!_storageController.IsSaved || !SignedOutSaves.TryPut(_signedUserId!, root))
            return;

        // From here on they are two towns. Should both players become one, he has to choose.
        root.Remove(SaveGuidKey);
        root.Remove(SaveStateGuidKey);
        root.Remove(SeenStateGuidKey);
        Load();
        _isSomebodyElses = false;
        Publish(ConflictSolution.PickLocal);
    }
}
