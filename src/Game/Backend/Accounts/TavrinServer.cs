using System.Collections;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The game's way to the backend. Who is signed in counts from the moment in which his account is known.</summary>
public sealed class TavrinServer
{
    private const float SyncTimeoutSeconds = 10;

    private readonly User _user;

    public TavrinServer(Device.Device device, StorageController storageController)
    {
        _user = device.User;
        AuthenticationController = new TavrinAuthenticationController(device.Settings, API, new TavrinUtils(device.Secrets));
        CloudStorage = new CloudStorage(storageController, this, device.Id);
        API.AuthenticationAPI.AuthenticatingStateChangedEvent += OnAuthenticationStateChanged;
        API.AuthenticationAPI.SessionLostEvent += () => AuthenticationController.AutoAuthenticate(_ => { }, () => { });
    }

    /// <summary>Somebody signed in or out, or joined another account.</summary>
    public event Action? CachedMasterAccountDataChangedEvent;

    public TavrinBackendInstance API { get; } = new();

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

    /// <summary>How windows call the player.</summary>
    public ILocalizedString PlayerName => CachedMasterAccountUserData is { DisplayName.Length: > 0 } account
        ? Localization.Literal(account.DisplayName)
        : Localization.Key("social_you");

    /// <summary>What friends type to find the player. It stays known where there is no server.</summary>
    public string? FriendCode
    {
        get => _user.FriendCode is { Length: > 0 } code ? code : null;
        set => _user.FriendCode = value ?? "";
    }

    public bool IsAuthenticated => API.IsAuthenticated && CachedMasterAccountUserData != null;

    /// <summary>Signs in while the game starts, and waits for it no longer than it takes to be refused.</summary>
    public IEnumerator SyncWithServer()
    {
        // The session came, but the answer about the account didn't.
        if (API.IsAuthenticated && CachedMasterAccountUserData == null)
            RefreshCachedMasterAccountData();
        bool? isSignedIn = null;
        AuthenticationController.AutoAuthenticate(data => isSignedIn = data != null, () => isSignedIn = false);
        var deadline = Application.Current.Clock.RealTime + SyncTimeoutSeconds;
        yield return new WaitUntil(() => isSignedIn is false || IsAuthenticated || Application.Current.Clock.RealTime > deadline);
    }

    /// <summary>Joins the account behind a code. Its town is read before anything is pushed there.</summary>
    public void LinkAccount(string linkCode, Action onSuccess, Action<TavrinErrorResponse> onError) => API.UsersAPI.LinkAccount(
        linkCode,
        response =>
        {
            CachedMasterAccountUserData = response.MasterAccountData;
            onSuccess();
        },
        onError);

    public void Release()
    {
        API.AuthenticationAPI.AuthenticatingStateChangedEvent -= OnAuthenticationStateChanged;
        CloudStorage.Release();
        API.Release();
    }

    private void OnAuthenticationStateChanged()
    {
        var userId = API.IsAuthenticated ? API.AuthenticationAPI.CurrentAuthenticationData?.MasterAccountId : null;

        // Whoever was here before must not be taken for the player of the new session.
        if (CachedMasterAccountUserData?.UserId != userId)
            CachedMasterAccountUserData = null;
        if (userId != null && CachedMasterAccountUserData == null)
            RefreshCachedMasterAccountData();
    }

    private void RefreshCachedMasterAccountData() => API.UsersAPI.GetActiveMasterAccountData(
        response => CachedMasterAccountUserData = API.IsAuthenticated ? response.MasterAccountData : null,
        error => error.LogErrorResponse(nameof(TavrinServer), "Could not update master account data"));
}
