using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// Makes every server forget the player, one after the other, and this device his login. What failed halfway can be finished later: until
/// then it stays on offer.
/// </summary>
public sealed class AccountsDeleter(StorageDictionary storage, TavrinServer server, WebService webService, TavrinUtils login) : IStorable
{
    private const string IsUnfinishedKey = "IsUnfinished";

    /// <summary>A deletion began and reached only some of the servers.</summary>
    public bool IsUnfinished { get; private set; } = storage.Get(IsUnfinishedKey, false);

    /// <summary>To be run as a routine.</summary>
    /// <param name="onFinished">Told whether nothing is left.</param>
    public IEnumerator DeleteAccounts(Action<bool> onFinished)
    {
        bool? isDone = null;
        if (server.IsAuthenticated)
        {
            server.API.UsersAPI.DeleteAccount(_ => isDone = true, error =>
            {
                error.LogErrorResponse(nameof(AccountsDeleter), "The account couldn't be deleted");
                isDone = false;
            });
            yield return new WaitUntil(() => isDone != null);
            if (isDone == false)
            {
                onFinished(false);
                yield break;
            }
        }
        IsUnfinished = true;
        server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        login.ForgetPlayer();

        using (var request = webService.DeleteAccount())
        {
            yield return request.Send();
            IsUnfinished = request.Result is not WebResult.Success;
        }
        if (!IsUnfinished)
            webService.DeleteLastResponseData();
        onFinished(!IsUnfinished);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(IsUnfinishedKey, IsUnfinished);
        return storage;
    }
}
