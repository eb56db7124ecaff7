using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// Deletes the player's accounts on all servers, one after the other, and the login on this device. If that fails halfway, the settings keep
/// offering it, so that the player can finish it. It is never repeated automatically, because the player may have changed their mind.
/// </summary>
public sealed class AccountsDeleter : IStorable
{
    private const string IsUnfinishedKey = "IsUnfinished", IsUnansweredKey = "IsUnanswered", UserIdKey = "UserId";

    private readonly StorageDictionary _storage;
    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly WebService _webService;
    private readonly TavrinUtils _login;

    // The account that the settings showed when the player last confirmed a deletion. If it was linked to another one and the response got lost, signing in
    // leads to that one, which must not be deleted unseen.
    private string _userId;
    private bool _isUnanswered;
    private bool _isHalfDone;

    public AccountsDeleter(StorageDictionary storage, StorageController storageController, TavrinServer server, WebService webService, TavrinUtils login)
    {
        (_storage, _storageController, _server, _webService, _login) = (storage, storageController, server, webService, login);
        (_userId, _isUnanswered, _isHalfDone) = (storage.Get(UserIdKey, ""), storage.Get(IsUnansweredKey, false), storage.Get(IsUnfinishedKey, false));
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
    }

    /// <summary>Whether a deletion has begun, but may not have reached all servers.</summary>
    public bool IsUnfinished => _isUnanswered || _isHalfDone;

    /// <summary>Deletes the accounts. Run it as a routine.</summary>
    /// <param name="onFinished">Called with whether everything was deleted.</param>
    public IEnumerator DeleteAccounts(Action<bool> onFinished)
    {
        var isDeleted = false;
        yield return DeleteAccount(hasWorked => isDeleted = hasWorked);
        if (!isDeleted)
        {
            onFinished(false);
            yield break;
        }
        (_isUnanswered, _isHalfDone) = (false, true);
        _server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        _login.ForgetPlayer();
        _storageController.SaveSoon();

        using (var request = _webService.DeleteAccount())
        {
            yield return request.Send();
            _isHalfDone = request.Result is not WebResult.Success;
        }
        if (!_isHalfDone)
            _webService.DeleteLastResponseData();
        _storageController.SaveSoon();
        onFinished(!_isHalfDone);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UserIdKey, _userId);
        _storage.Set(IsUnansweredKey, _isUnanswered);
        _storage.Set(IsUnfinishedKey, _isHalfDone);
        return _storage;
    }

    /// <summary>
    /// Deletes the account on the backend. If the server refuses the session, either an earlier request has deleted the account and its response got
    /// lost, or the session has expired. Signing in again shows which it was, so this is tried once.
    /// </summary>
    private IEnumerator DeleteAccount(Action<bool> onFinished)
    {
        _userId = _server.CachedMasterAccountUserData?.UserId ?? _userId;
        for (var isSecondTime = false; ; isSecondTime = true)
        {
            if (_server.AuthenticationController.HasConnectionFailure)
                yield return SignIn();
            if (!_server.API.IsAuthenticated)
            {
                onFinished(!_server.AuthenticationController.AuthenticationAllowed);
                yield break;
            }
            _isUnanswered = true;
            _storageController.Save();
            var (hasAnswered, error) = (false, default(TavrinErrorResponse));
            _server.API.UsersAPI.DeleteAccount(_userId, _ => hasAnswered = true, exception => (hasAnswered, error) = (true, exception));
            yield return new WaitUntil(() => hasAnswered);
            error?.LogErrorResponse(nameof(AccountsDeleter), "The account couldn't be deleted");
            if (isSecondTime || error is not { ErrorCode: TavrinAPIResponseCode.Unauthorized })
            {
                // The settings may show an account that was linked to another one since.
                if (error != null && _server.API.IsAuthenticated)
                    _server.RefreshCachedMasterAccountData();
                onFinished(error == null);
                yield break;
            }
        }
    }

    private IEnumerator SignIn()
    {
        var hasAnswered = false;
        _server.AuthenticationController.AutoAuthenticate(_ => hasAnswered = true, () => hasAnswered = true);
        yield return new WaitUntil(() => hasAnswered);
    }

    // A player who signs out keeps the account, so no deletion is left to finish.
    private void OnAccountChanged() =>
        _isUnanswered &= _server.CachedMasterAccountUserData != null || _server.AuthenticationController.AuthenticationAllowed;
}
