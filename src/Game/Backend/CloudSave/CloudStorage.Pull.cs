using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>Reads the player's town on the server, and finds out whether it or the one here counts.</summary>
public sealed partial class CloudStorage
{
    // Saves with which no game could be made.
    private readonly HashSet<string> _useless = [];

    private string SavedStateGuid => _storageController.CloudStorageRoot.Get(SaveStateGuidKey, "");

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
        if (response.IsPlayedElsewhere)
        {
            LeaveToOther();
            return;
        }
        (_takenOverUserId, IsPlayedElsewhere, _isSomebodyElses, _isFromDrawer) = (UserId, false, response.IsSomebodyElses, false);
        if (_isSomebodyElses && LastCloudGameState == null && !SignedOutSaves.Has(UserId))
            ShareTown();
        else if (Judge() is var solution and not ConflictSolution.Unknown)
            Settle(solution);
        else
            FindOlder(LastCloudGameState!);
    }

    /// <summary>Nobody is asked, but what loses isn't always part of what wins: then it goes into the drawer first.</summary>
    private void Settle(ConflictSolution solution)
    {
        var local = GetLocalState();
        if (LastCloudGameState is not { } town || _isSomebodyElses || !HaveParted(local, town))
            Publish(solution);
        else if (solution is ConflictSolution.PickLocal && !(local.HasChanged && IsEarlier(town)))
            LayAside((onSuccess, onError) => Archive.Add(town, onSuccess, onError), () => Publish(solution));
        else if (solution is ConflictSolution.PickCloud)
            LayAside(AddLocal, () => Publish(solution));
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

    /// <summary>The server lays a useless save aside. The newest one before it that is sound may count instead.</summary>
    private void FindOlder(TavrinCloudSaveData useless)
    {
        _useless.Add(useless.SaveStateGuid);
        IReadOnlyList<TavrinCloudSaveData> saves = [];
        LayAside((onSuccess, onError) => Archive.Add(useless, () => FindKept(onSuccess, onError), onError), Choose);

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
                if (Judge() is var solution and not ConflictSolution.Unknown)
                {
                    Settle(solution);
                    return;
                }
            }

            // Nobody is asked whether he wants to keep what isn't his.
            LastCloudGameState = useless;
            Publish(_isSomebodyElses ? ConflictSolution.PickCloud : ConflictSolution.AskPlayer);
        }
    }

    /// <summary>Until a town lies in the drawer, none takes its place. When that fails, the next save tries again.</summary>
    private void LayAside(Action<Action, Action> add, Action onSuccess)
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

    /// <summary>Which of the two towns counts. Unknown when the one on the server is no good.</summary>
    private ConflictSolution Judge()
    {
        if (LastCloudGameState is not { } town)
            return _isSomebodyElses ? ConflictSolution.PickCloud : ConflictSolution.PickLocal;
        var solution = !_isSomebodyElses ? Resolve(GetLocalState(), town)
            : IsNewer(town.GameVersion) ? ConflictSolution.InvalidGameVersion
            : ConflictSolution.PickCloud;
        if (solution is ConflictSolution.InvalidGameVersion || town.SaveStateGuid == _seenStateGuid || town.SaveStateGuid == SavedStateGuid)
            return solution;
        try
        {
            StorageController.ReadCloudStorage(Unpack(town));
            return _useless.Contains(town.SaveStateGuid) ? ConflictSolution.Unknown : solution;
        }
        catch (NewerVersionException)
        {
            return ConflictSolution.InvalidGameVersion;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or InvalidOperationException)
        {
            Log.Error($"[CloudStorage] The town on the server is damaged: {exception.Message}");
            return ConflictSolution.Unknown;
        }
    }

    private LocalGameState GetLocalState()
    {
        var stateGuid = SavedStateGuid;
        return new LocalGameState(
            SaveGuid,
            stateGuid,
            _seenStateGuid,
            HasChanged: stateGuid != "" && stateGuid != _deviceStateGuid && (stateGuid != _seenStateGuid || _signedUserId != UserId),
            IsNew: TavrinCloudGameState.GetLevel(_storageController.CloudStorageRoot) <= 1,
            _deviceId,
            UTCSaveTime);
    }

    // Both go on from the same save, and one place has only one game: the answer of the server got lost.
    private bool IsEarlier(TavrinCloudSaveData town) =>
        StorageController.ReadCloudStorage(Unpack(town)).Get(SeenStateGuidKey, "") == _seenStateGuid;

    private void Publish(ConflictSolution solution)
    {
        LastResolutionResult = solution;
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }
}
