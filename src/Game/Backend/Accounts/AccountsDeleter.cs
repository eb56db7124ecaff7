using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// Makes every server forget the player, one after the other, and this device his login. What failed halfway can be finished later: until
/// then it stays on offer. Nothing is tried again unasked, as he may have changed his mind.
/// </summary>
public sealed class AccountsDeleter : IStorable
{
    private const string IsUnfinishedKey = "IsUnfinished", IsUnansweredKey = "IsUnanswered";

    private readonly StorageDictionary _storage;
    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly WebService _webService;
    private readonly TavrinUtils _login;
    private bool _isUnanswered;
    private bool _isHalfDone;

    public AccountsDeleter(StorageDictionary storage, StorageController storageController, TavrinServer server, WebService webService, TavrinUtils login)
    {
        (_storage, _storageController, _server, _webService, _login) = (storage, storageController, server, webService, login);
        (_isUnanswered, _isHalfDone) = (storage.Get(IsUnansweredKey, false), storage.Get(IsUnfinishedKey, false));
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
    }

    /// <summary>A deletion began, and may have reached only some of the servers.</summary>
    public bool IsUnfinished => _isUnanswered || _isHalfDone;

    /// <summary>To be run as a routine.</summary>
    /// <param name="onFinished">Told whether nothing is left.</param>
    public IEnumerator DeleteAccounts(Action<bool> onFinished)
    {
        var isGone = false;
        yield return DeleteAccount(hasWorked => isGone = hasWorked);
        if (!isGone)
        {
            onFinished(false);
            yield break;
        }
        (_isUnanswered, _isHalfDone) = (false, true);
        _server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        _login.ForgetPlayer();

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
        _storage.Set(IsUnansweredKey, _isUnanswered);
        _storage.Set(IsUnfinishedKey, _isHalfDone);
        return _storage;
    }

    /// <summary>
    /// An answer may get lost, and with the account goes the session. A session may also end by itself, so only whoever signs in hears whether
    /// there is still an account.
    /// </summary>
    private IEnumerator DeleteAccount(Action<bool> onFinished)
    {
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
            _server.API.UsersAPI.DeleteAccount(_ => hasAnswered = true, fault => (hasAnswered, error) = (true, fault));
            yield return new WaitUntil(() => hasAnswered);
            error?.LogErrorResponse(nameof(AccountsDeleter), "The account couldn't be deleted");
            if (isSecondTime || error is not { ErrorCode: TavrinAPIResponseCode.Unauthorized })
            {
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

    // Whoever signs out himself has an account, and keeps it.
    private void OnAccountChanged() =>
        _isUnanswered &= _server.CachedMasterAccountUserData != null || _server.AuthenticationController.AuthenticationAllowed;
}
