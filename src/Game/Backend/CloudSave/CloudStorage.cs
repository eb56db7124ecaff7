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
    private bool _isPulling;
    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        Drawer = new TownDrawer(server.API.CloudSavingAPI, storageController, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        Load();
    }

    /// <summary>A comparison was made. What it says waits in <see cref="LastResolutionResult"/> until somebody has acted on it.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    public TownDrawer Drawer { get; }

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
        root.Set(SaveStateGuidKey, IsPlayedElsewhere && !_hasPlayedAlone ? _seenStateGuid : $"{Guid.NewGuid()}");
        root.Set(SeenStateGuidKey, _seenStateGuid);
        root.SetDateTime(SaveTimeKey, UTCSaveTime);

        // A town keeps the account that it had while its player is signed out, or has to choose.
        if (LastResolutionResult is ConflictSolution.None && HasRead)
            root.Set(UserIdKey, _signedUserId = UserId);
    }

    /// <summary>The town here is the one that counts.</summary>
    public void ConflictResolved() => (LastResolutionResult, _seenStateGuid) = (ConflictSolution.None, _newestStateGuid);

    /// <summary>With the next game this town, from the other computer or out of the drawer, takes the place of the one here.</summary>
    public void PickCloud(TavrinCloudSaveData town) => (LastCloudGameState, LastResolutionResult) = (town, ConflictSolution.PickCloud);

    /// <summary>
    /// Starts a game with the town that the comparison picked. One that makes no sense, or with which the game doesn't start, changes nothing.
    /// </summary>
    public bool TryStartPicked(Action start)
    {
        var (old, isSomebodyElses) = (StorageController.StorageToString(_storageController.CloudStorageRoot), _isSomebodyElses);
        try
        {
            if (_isSomebodyElses)
                ChangePlayer();
            if (LastResolutionResult is ConflictSolution.PickCloud)
            {
                LoadCloud(LastCloudGameState!);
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

            // Nobody is asked whether he wants to keep what isn't his, nor again when the town from the drawer was no good.
            _isSomebodyElses = isSomebodyElses;
            _takenOutStateGuid = "";
            if (!isSomebodyElses && IsFromDrawer(LastCloudGameState!))
                ConflictResolved();
            else
                LastResolutionResult = isSomebodyElses ? ConflictSolution.Unknown : ConflictSolution.AskPlayer;
            return false;
        }
    }

    private void Load()
    {
        var root = _storageController.CloudStorageRoot;
        SaveGuid = root.Get(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
        UTCSaveTime = root.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        _seenStateGuid = root.Get(SeenStateGuidKey, "");
        _signedUserId = root.Get<string?>(UserIdKey, null);
    }

    private void LoadCloud(TavrinCloudSaveData town)
    {
        var text = TavrinStringCompression.Unpack(town.GamePayloadBase64);
        if (!StorageController.StringToStorage(text, out var root)
            || root.GetStorageDict(StorageController.GameRootKey).InternalDictionary.Count == 0)
            throw new InvalidDataException("It holds no game");
        _storageController.LoadCloudStorage(text);
        Load();
        if (IsFromDrawer(town))
            _takenOutStateGuid = town.SaveStateGuid;
    }

    private bool IsFromDrawer(TavrinCloudSaveData town) => town.SaveStateGuid != _newestStateGuid;

    /// <summary>Lays the town here aside for its owner, and goes on with what the new player has.</summary>
    private void ChangePlayer()
    {
        TownShelf.Put(_signedUserId!, _storageController.CloudStorageRoot);
        _storageController.LoadCloudStorage(TownShelf.Take(UserId));
        Load();
        _isSomebodyElses = false;
        LastResolutionResult = Compare();
        if (LastResolutionResult is ConflictSolution.PickLocal)
            ConflictResolved();
    }

    private void OnAccountChanged()
    {
        if (_server.IsAuthenticated && _pullsOnAuthenticationChange)
            Pull(takesOver: false);
    }

    private void Pull(bool takesOver)
    {
        var userId = UserId;

        // Whoever signs in has come to play. Later only he himself can say that he is back.
        takesOver |= _takenOverUserId != userId;
        (_isPulling, _readUserId) = (true, null);
        Pull(userId, takesOver, Application.Current.Clock.RealTime + LongestHandover);
    }

    private void Pull(string userId, bool takesOver, double handoverEnd)
    {
        _server.API.CloudSavingAPI.GetCloudStorage(
            _deviceId,
            _signedUserId ?? "",
            takesOver,
            awaitsNews: Application.Current.Clock.RealTime < handoverEnd,
            response =>
            {
                if (response.IsOnItsWay && userId == UserId)
                {
                    Application.Current.StartRoutine(PullLater());
                    return;
                }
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

        IEnumerator PullLater()
        {
            yield return new WaitRealSeconds(SecondsBetweenPulls);
            Pull(userId, takesOver, handoverEnd);
        }
    }

    private void OnPulled(TavrinGetCloudStorageResponse response)
    {
        if (response.ResponseCode is not (TavrinAPIResponseCode.OK or TavrinAPIResponseCode.CloudStorageNotFound))
        {
            Log.Error($"[CloudStorage]: Pulling cloud storage returned an error: {response.ResponseCode}: {response.ResponseMessage}");
            return;
        }
        _readUserId = UserId;
        LastCloudGameState = response.CloudSaveData is { GamePayloadBase64: not "" } cloud ? cloud : null;
        (_newestStateGuid, _deviceStateGuid) = (LastCloudGameState?.SaveStateGuid ?? "", response.DeviceSaveStateGuid);
        if (response.IsPlayedElsewhere)
        {
            LeaveToOther();
            return;
        }
        (_takenOverUserId, IsPlayedElsewhere, _isSomebodyElses) = (UserId, false, response.IsSomebodyElses);
        Publish(_isSomebodyElses ? ConflictSolution.PickCloud : Compare());
    }

    private ConflictSolution Compare()
    {
        if (LastCloudGameState == null)
            return ConflictSolution.PickLocal;
        var root = _storageController.CloudStorageRoot;
        var stateGuid = root.Get(SaveStateGuidKey, "");
        return Resolve(
            new LocalGameState(
                SaveGuid,
                stateGuid,
                _seenStateGuid,
                HasChanged: stateGuid != "" && stateGuid != _deviceStateGuid && (stateGuid != _seenStateGuid || _signedUserId != UserId),
                IsNew: TavrinCloudGameState.GetLevel(root) <= 1,
                _deviceId,
                UTCSaveTime),
            LastCloudGameState);
    }

    private void Publish(ConflictSolution solution)
    {
        LastResolutionResult = solution;
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }
}
