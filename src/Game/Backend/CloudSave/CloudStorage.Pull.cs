using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>Reads the player's cloud save, and decides whether it or the local save counts.</summary>
public sealed partial class CloudStorage
{
    // Cloud saves that are damaged, or with which the game didn't start.
    private readonly HashSet<string> _damagedStates = [];

    private string SavedStateGuid => _storageController.CloudStorageRoot.Get(SaveStateGuidKey, "");

    private void OnAccountChanged()
    {
        if (_server.IsAuthenticated && _pullsOnAuthenticationChange)
            Pull(takesOver: false);
    }

    private void Pull(bool takesOver)
    {
        var userId = UserId;

        // A player who signs in wants to play on this device. After another device has taken the town over, only the player can take it back.
        takesOver |= _takenOverUserId != userId;
        (_isPulling, _readUserId) = (true, null);
        Pull(userId, takesOver, Application.Current.Clock.RealTime + MaxHandoverSeconds);
    }

    private void Pull(string userId, bool takesOver, double handoverEnd)
    {
        _server.API.CloudSavingAPI.GetCloudStorage(
            _deviceId,
            _ownerUserId ?? "",
            SavedStateGuid,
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
        _linkedOwnerUserId = response.TownOwnerId;
        if (response.IsPlayedElsewhere)
        {
            OnTakenOver();
            return;
        }
        (_takenOverUserId, IsPlayedElsewhere, _belongsToOtherPlayer, _isFromArchive) = (UserId, false, response.IsSomebodyElses, false);

        // After two accounts were linked, this device may have a town of each. One is compared with the cloud save, and the other is only archived.
        if (!_belongsToOtherPlayer && _ownerUserId != UserId && SignedOutSaves.Has(UserId))
            ArchiveFirst(ArchiveSignedOut, Decide);
        else
            Decide();
    }

    private void ArchiveSignedOut(Action onSuccess, Action onError)
    {
        var (userId, save) = (UserId, SignedOutSaves.Get(UserId));
        Archive.Add(() => save, OnArchived, onError);

        void OnArchived()
        {
            SignedOutSaves.Delete(userId);
            onSuccess();
        }
    }

    private void Decide()
    {
        if (_belongsToOtherPlayer && LastCloudGameState == null && !SignedOutSaves.Has(UserId))
            ShareTown();
        else if (Compare() is var solution and not ConflictSolution.Unknown)
            Apply(solution);
        else
            TryOlderSaves(LastCloudGameState!);
    }

    /// <summary>
    /// Publishes the result of the comparison. If one save will replace the other, although that one has changes of its own, it is archived first.
    /// </summary>
    private void Apply(ConflictSolution solution)
    {
        var local = GetLocalState();
        if (LastCloudGameState is not { } cloudSave || _belongsToOtherPlayer || !HaveDiverged(local, cloudSave))
            Publish(solution);
        else if (solution is ConflictSolution.PickLocal && !(local.HasChanged && IsEarlier(cloudSave)))
            ArchiveFirst((onSuccess, onError) => Archive.Add(cloudSave, onSuccess, onError), () => Publish(solution));
        else if (solution is ConflictSolution.PickCloud)
            ArchiveFirst(AddLocal, () => Publish(solution));
        else
            Publish(solution);

        void AddLocal(Action onSuccess, Action onError)
        {
            _storageController.Save();
            if (_storageController.IsSaved)
                Archive.AddLocal(onSuccess, onError);
            else
                onError();
        }
    }

    /// <summary>Archives a damaged cloud save, and compares the local save with the newest older one that isn't damaged.</summary>
    private void TryOlderSaves(TavrinCloudSaveData damaged)
    {
        _damagedStates.Add(damaged.SaveStateGuid);
        IReadOnlyList<TavrinCloudSaveData> saves = [];
        ArchiveFirst((onSuccess, onError) => Archive.Add(damaged, () => FindKept(onSuccess, onError), onError), Choose);

        void FindKept(Action onSuccess, Action onError) => _server.API.CloudSavingAPI.GetKeptCloudStorages(
            response =>
            {
                saves = response.CloudSaves;
                onSuccess();
            },
            _ => onError());

        void Choose()
        {
            foreach (var save in saves)
            {
                LastCloudGameState = save;
                if (Compare() is var solution and not ConflictSolution.Unknown)
                {
                    Apply(solution);
                    return;
                }
            }

            // If the local save belongs to another player, there is nothing to choose.
            LastCloudGameState = damaged;
            Publish(_belongsToOtherPlayer ? ConflictSolution.PickCloud : ConflictSolution.AskPlayer);
        }
    }

    /// <summary>Archives a save, and continues only when that has succeeded. Otherwise everything is repeated after the next local save.</summary>
    private void ArchiveFirst(Action<Action, Action> add, Action onSuccess)
    {
        var userId = UserId;
        (_isPulling, LastResolutionResult) = (true, ConflictSolution.Unknown);
        add(() => End(onSuccess), () => End(() => _readUserId = null));

        void End(Action end)
        {
            _isPulling = false;
            if (userId == UserId)
                end();
        }
    }

    /// <summary>Decides which of the two saves counts. Returns Unknown if the cloud save is damaged.</summary>
    private ConflictSolution Compare()
    {
        if (LastCloudGameState is not { } cloudSave)
            return _belongsToOtherPlayer ? ConflictSolution.PickCloud : ConflictSolution.PickLocal;
        var solution = !_belongsToOtherPlayer ? Resolve(GetLocalState(), cloudSave)
            : IsNewer(cloudSave.GameVersion) ? ConflictSolution.InvalidGameVersion
            : ConflictSolution.PickCloud;
        if (solution is ConflictSolution.InvalidGameVersion || cloudSave.SaveStateGuid == _seenStateGuid || cloudSave.SaveStateGuid == SavedStateGuid)
            return solution;
        try
        {
            StorageController.ReadCloudStorage(Unpack(cloudSave));
            return _damagedStates.Contains(cloudSave.SaveStateGuid) ? ConflictSolution.Unknown : solution;
        }
        catch (NewerVersionException)
        {
            return ConflictSolution.InvalidGameVersion;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or InvalidOperationException)
        {
            Log.Error($"[CloudStorage] The cloud save is damaged: {exception.Message}");
            return ConflictSolution.Unknown;
        }
    }

    private LocalGameState GetLocalState()
    {
        var stateGuid = SavedStateGuid;

        // The server had this save, and another device pushed it. If this device pushed it and the server doesn't know it any more, the server was
        // restored from a backup, and the cloud save lacks the changes of this device.
        var cameFromServer = stateGuid == _seenStateGuid && stateGuid != _pushedStateGuid && _ownerUserId == UserId;
        return new LocalGameState(
            SaveGuid,
            stateGuid,
            _seenStateGuid,
            HasChanged: stateGuid != "" && stateGuid != _deviceStateGuid && !cameFromServer,
            IsNew: TavrinCloudGameState.GetLevel(_storageController.CloudStorageRoot) <= 1,
            _deviceId,
            UTCSaveTime);
    }

    // Whether the cloud save is an earlier save of this game that was pushed, but whose response got lost. Then both continue from the same save.
    private bool IsEarlier(TavrinCloudSaveData cloudSave) =>
        StorageController.ReadCloudStorage(Unpack(cloudSave)).Get(SeenStateGuidKey, "") == _seenStateGuid;

    private void Publish(ConflictSolution solution)
    {
        LastResolutionResult = solution;
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }
}
