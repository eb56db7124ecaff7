using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>Reads the player's cloud save, or an older one if that is damaged.</summary>
public sealed partial class CloudStorage
{
    // Cloud saves that are damaged, or with which the game didn't start.
    private readonly HashSet<string> _damagedStates = [];

    private void OnAccountChanged()
    {
        // What was clicked until now was the previous player.
        if (IsPlayedByStranger)
            ForgetInput();
        if (IsSignedOut)
            (_takenOverUserId, IsPlayedElsewhere, _cloud) = (null, false, new CloudView());
        else if (_server.IsAuthenticated && _pullsOnAuthenticationChange)
            Pull(takesOver: false);
    }

    private void Pull(bool takesOver)
    {
        var userId = UserId;

        // A player who signs in wants to play on this device. After another device has taken the town over, only the player can take it back.
        takesOver |= _takenOverUserId != userId;
        _cloud = _cloud with { IsBusy = true, UserId = null };
        Pull(userId, takesOver, Application.Current.Clock.RealTime + MaxHandoverSeconds);
    }

    private void Pull(string userId, bool takesOver, double handoverEnd)
    {
        _server.API.CloudSavingAPI.GetCloudStorage(
            _deviceId,
            Owner.UserId,
            History.State,
            takesOver,
            awaitsNews: Application.Current.Clock.RealTime < handoverEnd,
            response =>
            {
                if (response.IsOnItsWay && userId == UserId)
                {
                    Application.Current.StartRoutine(PullLater());
                    return;
                }
                _cloud = _cloud with { IsBusy = false };
                if (userId == UserId)
                    OnPulled(response);
            },
            error =>
            {
                _cloud = _cloud with { IsBusy = false };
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
        _cloud = _cloud with { UserId = UserId };
        if (response.IsPlayedElsewhere)
        {
            OnTakenOver();
            return;
        }
        (_takenOverUserId, IsPlayedElsewhere) = (UserId, false);

        // The account of the town may have been linked to another one since. If the server doesn't know it, the name tells whose town it is.
        if (!Owner.IsGuest)
        {
            var isOwn = ServerAddresses.Current.HasOwnBackend || (response.TownOwnerId != "" ? !response.IsSomebodyElses : Owner.HasLogin(Player.Login));
            Owner = Owner with { UserId = isOwn ? UserId : response.TownOwnerId };
        }

        var save = response.CloudSaveData is { GamePayloadBase64: not "" } cloud ? cloud : null;
        _cloud = new CloudView(
            UserId,
            Newest: save?.SaveStateGuid ?? "",
            Sent: response.DeviceSaveStateGuid,
            History: TownHistory.Of(""),
            Solution: ConflictSolution.Unknown) { LinkedUserIds = response.LinkedUserIds };
        if (save == null)
            ChooseTown();
        else if (!TryConsider(save))
            TryOlderSaves(save);
    }

    /// <summary>Decides between this cloud save and the towns on this device. Returns false if it is damaged.</summary>
    private bool TryConsider(TavrinCloudSaveData save)
    {
        try
        {
            if (IsNewer(save.GameVersion))
                throw new NewerVersionException(save.GameVersion);
            if (ReadHistory(save) is not { } history)
                return false;
            _cloud = _cloud with { Save = save, History = history };
            ChooseTown();
        }
        catch (NewerVersionException)
        {
            Publish(ConflictSolution.InvalidGameVersion);
        }
        return true;
    }

    /// <summary>Decides between the open town and the cloud save.</summary>
    private ConflictSolution Compare()
    {
        // Saves of older versions don't list everything. But the server only accepts saves that continue its newest one, so that one contains all that it has
        // received. And what this device has saved after its last push contains that one.
        var cloud = _cloud.Sent == History.State ? _cloud.History?.Including(History) : _cloud.History;
        if (cloud != null && _cloud.Sent == _cloud.Newest && History.HasSamePredecessor(cloud))
            History.Including(cloud).Write(Town);
        var isStrangers = _cloud.Save != null && !ServerAddresses.Current.HasOwnBackend && (Owner.IsGuest || Owner.HasStrangerPlayed);
        return Resolve(History, cloud, IsNew, isStrangers);
    }

    /// <summary>Archives a damaged cloud save, and continues with the newest older one that isn't damaged. If there is none, the player decides.</summary>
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
            if (saves.Any(TryConsider))
                return;
            _cloud = _cloud with { Save = damaged, History = null };
            ChooseTown();
        }
    }

    /// <summary>Archives a save, and continues only when that has succeeded. Otherwise everything is repeated after the next local save.</summary>
    private void ArchiveFirst(Action<Action, Action> add, Action onSuccess)
    {
        var userId = UserId;
        _cloud = _cloud with { IsBusy = true, Solution = ConflictSolution.Unknown };
        add(() => End(onSuccess), () => End(() => _cloud = _cloud with { UserId = null }));

        void End(Action end)
        {
            _cloud = _cloud with { IsBusy = false };
            if (userId == UserId)
                end();
        }
    }

    /// <summary>Returns what a cloud save contains; null if it is damaged.</summary>
    private TownHistory? ReadHistory(TavrinCloudSaveData save)
    {
        // Reading a large town takes a while, and isn't necessary if the local one contains it.
        if (TownHistory.Of(save.SaveStateGuid) is var state && History.Contains(state))
            return state;
        if (_damagedStates.Contains(save.SaveStateGuid))
            return null;
        try
        {
            var history = TownHistory.Read(StorageController.ReadCloudStorage(Unpack(save)));
            return history.Contains(state) ? history : state.Including(history);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or (InvalidOperationException and not NewerVersionException))
        {
            Log.Error($"[CloudStorage] The cloud save is damaged: {exception.Message}");
            return null;
        }
    }

    private void Publish(ConflictSolution solution)
    {
        _cloud = _cloud with { Solution = solution };
        ConflictResolutionCompleteEvent?.Invoke(solution);
    }

    private static string Unpack(TavrinCloudSaveData save)
    {
        var text = TavrinStringCompression.Unpack(save.GamePayloadBase64);
        return StorageController.StringToStorage(text, out var root)
            && root.GetStorageDict(StorageController.GameRootKey).InternalDictionary.Count > 0
                ? text
                : throw new InvalidDataException("The save contains no game");
    }
}
