using System.Collections;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The connection to the backend: account and cloud saves. A player counts as signed in only when the data of the account has arrived.</summary>
public sealed class TavrinServer
{
    private const float SyncTimeoutSeconds = 10;

    private readonly User _user;
    private readonly StorageController _storageController;

    public TavrinServer(Device.Device device, StorageController storageController)
    {
        (_user, _storageController) = (device.User, storageController);
        AuthenticationController = new TavrinAuthenticationController(device.Settings, API, new TavrinUtils(device.Secrets));
        CloudStorage = new CloudStorage(storageController, this, device.Id);
        API.AuthenticationAPI.AuthenticatingStateChangedEvent += OnAuthenticationStateChanged;
        API.AuthenticationAPI.SessionLostEvent += () => AuthenticationController.AutoAuthenticate(_ => { }, () => { });
    }

    /// <summary>Raised when a player has signed in or out, or has linked the account to another one.</summary>
    public event Action? CachedMasterAccountDataChangedEvent;

    public TavrinBackendInstance API { get; } = new();

    public TavrinSimpleLeaderboardsAPI Leaderboards => API.SimpleLeaderboardsAPI;

    public TavrinAuthenticationController AuthenticationController { get; }

    public CloudStorage CloudStorage { get; }

    public MasterAccountUserData? CachedMasterAccountUserData
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            CachedMasterAccountDataChangedEvent?.Invoke();
        }
    }

    /// <summary>The player's name for popups.</summary>
    public ILocalizedString PlayerName => CachedMasterAccountUserData is { DisplayName.Length: > 0 } account
        ? Localization.Literal(account.DisplayName)
        : Localization.Key("ACCOUNT_MENU_YOU");

    /// <summary>The invite code that friends enter to find the player; null if it isn't known. It is stored on this device.</summary>
    public string? FriendCode
    {
        get => _user.FriendCode is { Length: > 0 } code ? code : null;
        set => _user.FriendCode = value ?? "";
    }

    public bool IsAuthenticated => API.IsAuthenticated && CachedMasterAccountUserData != null;

    /// <summary>
    /// Whether the player wants to be signed in, but isn't. Also true if the player was signed in, but the response with the account's data got lost.
    /// </summary>
    public bool HasSignInFailed => AuthenticationController.AuthenticationAllowed && !IsAuthenticated;

    /// <summary>Signs in while the game starts. Waits until that has succeeded or failed, but 10 seconds at most.</summary>
    public IEnumerator SyncWithServer()
    {
        // Another computer may have linked the account to another one since the sign-in, or the request for the account's data has failed then.
        RefreshCachedMasterAccountData();
        bool? isSignedIn = null;
        AuthenticationController.AutoAuthenticate(data => isSignedIn = data != null, () => isSignedIn = false);
        var deadline = Application.Current.Clock.RealTime + SyncTimeoutSeconds;
        yield return new WaitUntil(() => isSignedIn is false || IsAuthenticated || Application.Current.Clock.RealTime > deadline);
    }

    /// <summary>Signs the player out. The town stays open.</summary>
    public void SignOut()
    {
        // The player finds the latest changes on other devices.
        _storageController.Save();
        CloudStorage.PushBeforeLeaving();
        AuthenticationController.SetSocialAuthenticationAllowed(false);
    }

    /// <summary>Links this device to the account with this code. The cloud save of that account is read before a save is pushed there.</summary>
    /// <param name="onError">
    /// Called with <see cref="TavrinAPIResponseCode.CloudStorageNotOwned"/> if another device has continued the town. Then the player is asked which one to
    /// keep, because nobody can open the cloud save of the old account after linking.
    /// </param>
    public void LinkAccount(string linkCode, Action<UserLinkAccountResponse> onSuccess, Action<TavrinErrorResponse> onError) => CloudStorage.Pull(
        () =>
        {
            if (CloudStorage.IsTownOfAccount)
                API.UsersAPI.LinkAccount(linkCode, OnLinked, OnFailed);
            else
                onError(new TavrinErrorResponse(TavrinAPIResponseCode.CloudStorageNotOwned));

            void OnLinked(UserLinkAccountResponse response)
            {
                CachedMasterAccountUserData = response.MasterAccountData;
                onSuccess(response);
            }

            // The accounts may be linked although the response got lost.
            void OnFailed(TavrinErrorResponse error)
            {
                RefreshCachedMasterAccountData();
                onError(error);
            }
        },
        onError);

    /// <summary>Asks the server which account this device is signed in to, if it is signed in.</summary>
    public void RefreshCachedMasterAccountData()
    {
        if (!API.IsAuthenticated)
        {
            CachedMasterAccountUserData = null;
            return;
        }
        API.UsersAPI.GetActiveMasterAccountData(
            response =>
            {
                CachedMasterAccountUserData = API.IsAuthenticated ? response.MasterAccountData : null;
                Log.Info("[TavrinServer]: Updated cached master account data.");
            },
            error => error.LogErrorResponse(nameof(TavrinServer), "Could not update master account data"));
    }

    public void Release()
    {
        API.AuthenticationAPI.AuthenticatingStateChangedEvent -= OnAuthenticationStateChanged;
        CloudStorage.Release();
        API.Release();
    }

    private void OnAuthenticationStateChanged()
    {
        var userId = API.IsAuthenticated ? API.AuthenticationAPI.CurrentAuthenticationData?.MasterAccountId : null;

        // The data of the previous player must not be used for the new session.
        if (CachedMasterAccountUserData?.UserId != userId)
            CachedMasterAccountUserData = null;
        if (userId != null && CachedMasterAccountUserData == null)
            RefreshCachedMasterAccountData();
    }
}
