using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>Deletes the player's data on all servers. The town on this device stays.</summary>
public sealed class AccountsDeleter(
    StorageDictionary storage, StorageController storageController, TavrinServer server, WebService webService, TavrinUtils login) : IStorable
{
    private const string IsUnfinishedKey = "IsUnfinished";

    private Routine? _deletion;

    /// <summary>Raised when a deletion has ended, with whether everything was deleted.</summary>
    public event Action<bool>? RequestFinishedEvent;

    /// <summary>Whether the account was deleted, but not the data on the other server. The settings keep offering the deletion until that has worked.</summary>
    public bool IsUnfinished { get; private set; } = storage.Get(IsUnfinishedKey, false);

    /// <summary>
    /// Deletes the account, the login on this device, and the data of the older game API, in this order. If a step fails, the later ones don't run.
    /// </summary>
    public void DeleteAccounts(RoutineRunner routineRunner)
    {
        if (_deletion is not { IsRunning: true })
            _deletion = routineRunner.BeginRoutine(Delete());
    }

    public StorageDictionary Serialize()
    {
        var node = new StorageDictionary();
        node.Set(IsUnfinishedKey, IsUnfinished);
        return node;
    }

    private IEnumerator Delete()
    {
        if (server.AuthenticationController.AuthenticationAllowed)
        {
            var deletion = new WaitUntilCallbackValue<bool>(onEnded => server.API.UsersAPI.DeleteAccount(
                _ => onEnded(true),
                error =>
                {
                    error.LogErrorResponse(nameof(AccountsDeleter), "The account couldn't be deleted");
                    onEnded(false);
                }));
            yield return deletion;
            if (!deletion.Value)
            {
                RequestFinishedEvent?.Invoke(false);
                yield break;
            }
            server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        }
        login.ForgetPlayer();
        SetUnfinished(true);

        using (var request = webService.DeleteAccount())
        {
            yield return request.Send();
            if (request.Result is WebResult.Success)
            {
                webService.DeleteLastResponseData();
                SetUnfinished(false);
            }
        }
        RequestFinishedEvent?.Invoke(!IsUnfinished);
    }

    private void SetUnfinished(bool isUnfinished)
    {
        IsUnfinished = isUnfinished;
        storageController.SaveSoon();
    }
}
