using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Base of tests in which players build, sign in and out on several computers, and choose between towns.</summary>
public abstract class TownTests : IDisposable
{
    protected const string UnreachableServer = "http://127.0.0.1:9";

    protected readonly MultiDevicePlayers _players = new();

    protected static Model Model => MultiDevicePlayers.Model;

    protected static long Cash => Model.Game!.Balance.GetValue(CurrencyType.Cash);

    protected static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    /// <summary>Whether the player has to choose between two towns.</summary>
    protected static bool IsAsked => Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().Any();

    public virtual void Dispose()
    {
        _players.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Earn(int cash, MultiDevicePlayers? players = null)
    {
        (players ?? _players).SimulateInput();
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);
    }

    /// <summary>
    /// Earns cash, saves and reaches at least level 2, because a town of level 1 counts as new and is replaced without a question. Returns the town's cash.
    /// </summary>
    protected long Build(int cash, MultiDevicePlayers? players = null)
    {
        Earn(cash, players);
        if (Model.Game!.XPLevel.Level == 1)
            Model.Game.Balance.EarnCurrencies(new Currency(CurrencyType.XP, 100), CurrenciesEarnedReason.Unknown);
        Model.StorageController.Save();
        return Cash;
    }

    /// <summary>Waits until everything has happened that follows from signing in or out.</summary>
    protected void Settle()
    {
        for (var second = 0; second < 20; second++)
            _players.Pass(1);
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null);
    }

    /// <summary>Signs out, and goes on with the town that the game opens then.</summary>
    protected void SignOut()
    {
        Server.SignOut();
        if (Server.CloudStorage.LastResolutionResult is ConflictResolver.ConflictSolution.PickCloud)
            _players.LeaveTitleScreen();
    }

    protected string CreateLinkCode()
    {
        string? code = null;
        Server.API.UsersAPI.GetAccountLinkCode(response => code = response.LinkCode!.Code, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => code != null);
        return code!;
    }

    protected bool DeleteAccount()
    {
        bool? isDeleted = null;
        Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.AccountsDeleter.DeleteAccounts(hasWorked => isDeleted = hasWorked));
        _players.PlayUntil(() => isDeleted != null);
        return isDeleted == true;
    }

    /// <summary>Answers the question which of two towns the player keeps.</summary>
    protected void Choose(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        CloudStorageConflictPopupRequest? request = null;
        _players.PlayUntil(() => (request = Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault()) != null);
        choice(request!)(() => Model.Game!.PopupManager.ClosePopup(request!), () => Assert.Fail("The choice didn't work"));
    }

    protected IReadOnlyList<TavrinCloudSaveData> GetArchiveEntries()
    {
        IReadOnlyList<TavrinCloudSaveData>? entries = null;
        Server.CloudStorage.Archive.GetAll(all => entries = all, () => Assert.Fail("The archive can't be reached"));
        _players.PlayUntil(() => entries != null);
        return entries!;
    }

    protected List<TavrinCloudSaveData> ReadArchive()
    {
        var (entries, saves) = (GetArchiveEntries(), new List<TavrinCloudSaveData>());
        foreach (var entry in entries)
            Server.CloudStorage.Archive.Get(entry, saves.Add, () => Assert.Fail("An archived save is missing"));
        _players.PlayUntil(() => saves.Count == entries.Count);
        return saves;
    }

    protected static StorageDictionary Read(TavrinCloudSaveData save)
    {
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(save.GamePayloadBase64), out var root));
        return root.GetStorageDict("GameRoot");
    }

    protected static long GetCash(TavrinCloudSaveData save) => Read(save).GetStorageDict("Balance").GetStorageDict("Balance").Get("Cash", 0L);
}
