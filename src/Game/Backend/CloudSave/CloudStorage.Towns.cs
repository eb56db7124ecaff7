using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Opens the right town on this computer: that of the signed-in player, or the guest's while nobody is signed in. The other towns wait in
/// <see cref="WaitingTowns"/>.
/// </summary>
public sealed partial class CloudStorage
{
    /// <summary>
    /// Starts a game with the town that was chosen. If that one is damaged, or the game doesn't start with it, restores the open town and returns false.
    /// </summary>
    public bool TryStartPicked(Action start)
    {
        var (town, cloud, picked) = (StorageController.StorageToString(Town), _cloud, default(TavrinCloudSaveData));
        try
        {
            // The guest's town isn't replaced, even if the player has chosen another one.
            if (cloud.NextTown != null || Owner.IsGuest)
                PutAway();
            if (cloud.NextTown != null)
                OpenWaiting(cloud.NextTown);
            if (LastResolutionResult is ConflictSolution.PickCloud)
                Open(picked = cloud.Save!);
            start();
        }
        catch (Exception exception)
        {
            Log.Error($"[CloudStorage] The town can't be used: {exception}");
            _storageController.LoadCloudStorage(town);
            OnTownLoaded();
            (_cloud, _restoredState) = (cloud with { Solution = ConflictSolution.Unknown, NextTown = null, History = TownHistory.Of("") }, "");

            // If a save from the archive is damaged, the player keeps the open town without being asked.
            if (cloud.IsFromArchive)
                ConflictResolved();
            else if (picked != null)
                TryOlderSaves(picked);
            return false;
        }
        _storageController.Save();
        if (cloud.NextTown is { Length: > 0 } folder && _storageController.IsSaved)
            WaitingTowns.Delete(folder);
        return true;
    }

    /// <summary>
    /// Prepares that a player without a cloud save continues the open town. If the server has lost the account of its previous player, that one gets a copy,
    /// and finds it after registering again. Returns false if the copy can't be stored, or if the account now has a cloud save, because it was linked.
    /// </summary>
    public bool TryShareOpenTown() => _cloud.Save == null && (Owner.IsGuest || WaitingTowns.TryPut(Town));

    /// <summary>Opens another town, because the player doesn't want to continue the open one: the guest's other one, or a new one.</summary>
    public void LeaveOpenTown() => OpenNext(OtherGuestTown ?? "");

    /// <summary>Opens the town that the guest has played last, or a new one. Does nothing if the guest's town is still open.</summary>
    public void OpenGuestTown()
    {
        if (Owner.IsGuest)
            return;
        Owner = Owner with { HasLeft = true };
        _storageController.Save();
        OpenNext(WaitingTowns.FindGuest(History).FirstOrDefault() ?? "");
    }

    /// <summary>Gives the town to the guest, because its account was deleted.</summary>
    public void GiveToGuest() => Owner = new TownOwner();

    /// <summary>Decides which town is opened for the player who has signed in.</summary>
    private void ChooseTown()
    {
        // After accounts were linked, the player can have several towns here. One is continued, and the others are archived.
        List<string> waiting = [.. _cloud.LinkedUserIds.Prepend(UserId).SelectMany(WaitingTowns.Find)];
        if (Owner.UserId != UserId)
            waiting = [.. waiting.Union(WaitingTowns.FindByLogin(Player.Login))];
        var hasCloudSave = _cloud.Save != null;
        switch (Resolve(Owner, UserId, waiting.Count > 0, hasCloudSave, IsNew, isShared: !hasCloudSave && WaitingTowns.HasPlayers))
        {
            case OpenTown.Continue:
                ArchiveWaiting(waiting, History, Continue);
                break;
            case OpenTown.Change when waiting is [var own, .. var others]:
                ArchiveWaiting(others, TownHistory.Read(WaitingTowns.Get(own)), () => OpenNext(own));
                break;
            case OpenTown.Change:
                OpenNext("");
                break;
            default:
                Publish(ConflictSolution.AskPlayer);
                break;
        }
    }

    private void Continue()
    {
        var solution = Compare();
        if (solution is ConflictSolution.AskPlayer && _lostTurnChanges is LostTurnChanges.Unnoticed)
            ArchiveFirst(Archive.AddLocal, () => Publish(ConflictSolution.PickCloud));
        else
            Publish(solution);
    }

    /// <summary>Archives towns of the player that nobody can open any more, unless the cloud save or the town that is kept contains them.</summary>
    private void ArchiveWaiting(List<string> folders, TownHistory kept, Action onSuccess)
    {
        if (folders is not [var folder, .. var others])
        {
            onSuccess();
            return;
        }
        var town = WaitingTowns.Get(folder);
        if (TownHistory.Read(town) is var history && (kept.Contains(history) || _cloud.History?.Contains(history) == true))
            Delete();
        else
            ArchiveFirst((onArchived, onError) => Archive.Add(() => town, onArchived, onError), Delete);

        void Delete()
        {
            WaitingTowns.Delete(folder);
            ArchiveWaiting(others, kept, onSuccess);
        }
    }

    /// <summary>Opens another town of this computer with the next game.</summary>
    /// <param name="folder">Where it waits; empty for a new town.</param>
    private void OpenNext(string folder)
    {
        _cloud = _cloud with { NextTown = folder };
        Publish(ConflictSolution.PickCloud);
    }

    private void PutAway()
    {
        if (!WaitingTowns.TryPut(Town))
            throw new IOException("The open town couldn't be stored");
    }

    private void OpenWaiting(string folder)
    {
        _storageController.LoadCloudStorage(folder == "" ? "" : StorageController.StorageToString(WaitingTowns.Get(folder)));
        OnTownLoaded();
        _cloud = _cloud with { NextTown = null, Solution = HasRead ? Compare() : ConflictSolution.None };
        if (LastResolutionResult is ConflictSolution.PickLocal)
            ConflictResolved();
    }

    private void Open(TavrinCloudSaveData save)
    {
        var replaced = History;
        _storageController.LoadCloudStorage(Unpack(save));
        OnTownLoaded();

        // An archived town is older than the cloud save, but counts from now on.
        if (_cloud.IsFromArchive)
            History.Including(replaced).Continue(_session).Write(Town);
        else
            (_lostTurnChanges, _unsentSince) = (LostTurnChanges.None, null);
        _restoredState = _cloud.IsFromArchive ? save.SaveStateGuid : "";
        ConflictResolved();
    }
}
