using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;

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
    protected static bool IsAsked => Question != null;

    private static CloudStorageConflictPopupRequest? Question =>
        Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault();

    public virtual void Dispose()
    {
        _players.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Earns cash and saves. Returns the town's cash.</summary>
    protected long Build(int cash)
    {
        _players.SimulateInput();
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);
        Model.StorageController.Save();
        return Cash;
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
        Model.Forever.GameServer.AccountsDeleter.RequestFinishedEvent += hasWorked => isDeleted = hasWorked;
        Model.Forever.GameServer.AccountsDeleter.DeleteAccounts(Model.Forever.ForeverRoutineRunner);
        _players.PlayUntil(() => isDeleted != null);
        return isDeleted == true;
    }

    /// <summary>Waits for the question which of two towns to keep, and answers it.</summary>
    protected void Choose(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        _players.PlayUntil(() => IsAsked);
        Answer(choice);
        _players.PlayUntil(() => !Loader.IsLoading && Server.CloudStorage.LastResolutionResult == default);
    }

    protected static void Answer(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        var question = Question!;
        choice(question)(() => Model.Game!.PopupManager.ClosePopup(question));
    }
}
