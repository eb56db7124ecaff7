using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Shows who is signed in, and what can be done with his account.</summary>
public sealed class AccountPopupRequest : PopupRequest;

internal sealed class AccountPopup : ToggleableInteractionPopup<AccountPopupRequest>, IPopupTemplate
{
    private GameStage _stage = null!;
    private TavrinServer? _server;

    public required QVBText Name { get; init; }

    public required QVBButton SignIn { get; init; }

    public required QVBButton SignOut { get; init; }

    public required Component Linking { get; init; }

    /// <summary>Only who is signed in has one to show.</summary>
    public required QVBButton GetCode { get; init; }

    public required Component Drawer { get; init; }

    public required Component Deletion { get; init; }

    public override string AnalyticsScreenName => "link_device";

    public static Popup Create()
    {
        var (name, signIn, signOut) = (Build.Strong().Wrapped(), Build.Little("sign_in", Tone.Green), Build.Little("log_out"));
        var (drawer, getCode, useCode, delete) = (
            Build.Little("account_look"), Build.Little("link_get_code"), Build.Little("link_use_code"), Build.Little("account_delete", Tone.Red));
        var (linking, towns, deletion) = (
            Line("laptop", "link_device", Build.Row(Build.Tight, getCode, useCode)), Line("globe", "account_drawer", drawer),
            Line("bin", "account_deletion", delete));
        var window = Build.Window(
            "account_title",
            Tone.Blue,
            Build.Column(
                Build.Tight,
                Build.Line(Build.Icon("people", 54), name, Build.Row(Build.Tight, signIn, signOut)).High(84),
                linking,
                towns,
                deletion));
        var popup = new AccountPopup
        {
            CanvasGroup = window.Object.Add(new CanvasGroup()),
            Name = name,
            SignIn = signIn,
            SignOut = signOut,
            Linking = linking,
            GetCode = getCode,
            Drawer = towns,
            Deletion = deletion,
        };
        signIn.Clicked += () => popup._stage.Game.SocialLoginManager.Login();
        signOut.Clicked += () => popup._stage.Game.SocialLoginManager.Logout();
        drawer.Clicked += popup.OpenDrawer;
        getCode.Clicked += popup.RequestCode;
        useCode.Clicked += () => popup._stage.Game.SocialLoginManager.UseCode();
        delete.Clicked += popup.AskToDelete;
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _server) = (stage, stage.Game.GameServer.TavrinServer);
        _server.CachedMasterAccountDataChangedEvent += ShowAccount;
    }

    protected override void OnPopupOpen(AccountPopupRequest request)
    {
        base.OnPopupOpen(request);
        ShowAccount();
    }

    protected override void OnDestroyed()
    {
        if (_server != null)
            _server.CachedMasterAccountDataChangedEvent -= ShowAccount;
        base.OnDestroyed();
    }

    private static Inset Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    private void ShowAccount()
    {
        var (account, hasOwnBackend) = (_server!.IsAuthenticated ? _server.CachedMasterAccountUserData : null, Servers.Current.HasOwnBackend);
        Name.LocalizedString = account switch
        {
            null => Localization.Key(_server!.AuthenticationController.HasConnectionFailure ? "account_offline" : "account_signed_out"),
            _ when hasOwnBackend => Localization.Key("account_here"),
            _ => Localization.Format(Localization.Key("account_signed_in"), Localization.Literal(account.DisplayName)),
        };
        SignIn.Object.IsActive = account == null;
        SignOut.Object.IsActive = account != null && !hasOwnBackend;
        Drawer.Object.IsActive = account != null;
        (Linking.Object.IsActive, GetCode.Object.IsActive) = (!hasOwnBackend, account != null);
        Deletion.Object.IsActive = account != null || _stage.Game.GameServer.AccountsDeleter.IsUnfinished;
    }

    private void OpenDrawer()
    {
        Interactable = false;
        _server!.CloudStorage.Drawer.GetAll(
            towns =>
            {
                Interactable = true;
                _stage.Game.PopupManager.RequestInActiveSequence(towns.Count > 0
                    ? new TownDrawerPopupRequest(towns)
                    : new GenericPopupRequest("drawer_empty")
                        .SetTexts(Localization.Key("account_drawer"), Localization.Key("account_drawer_empty")).SetLeftOkButton());
            },
            () =>
            {
                Interactable = true;
                _stage.Game.SocialLoginManager.ShowError("ACCOUNT_ERROR");
            });
    }

    private void RequestCode()
    {
        Interactable = false;
        _server!.API.UsersAPI.GetAccountLinkCode(
            response =>
            {
                Interactable = true;
                _stage.Game.PopupManager.RequestInActiveSequence(new LinkGetCodePopupRequest { LinkCode = response.LinkCode! });
            },
            error =>
            {
                Interactable = true;
                error.LogErrorResponse(nameof(AccountPopup), "No code for another device");
                _stage.Game.SocialLoginManager.ShowError();
            });
    }

    private void AskToDelete() => Ask(
        "delete_account",
        Localization.Join(
            Localization.LiteralWhiteSpace, Localization.Key("delete_account_lose_social_cloudsave"), Localization.Key("local_save_data_will_remain_available")),
        "dialog_confirm",
        () => Ask("delete_account_confirm", Localization.Key("cannot_be_undone"), "delete_my_data", DeleteAccount));

    private void Ask(string name, ILocalizedString question, string yes, Action onYes) => _stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest(name)
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(Localization.Key("account_deletion"), question)
            .SetLeftButton(Localization.Key("dialog_cancel"))
            .SetRightButton(Localization.Key(yes), onYes, ButtonStyleType.RectangleLarge_Red));

    private void DeleteAccount()
    {
        var spinner = new SpinnerPopupRequest("delete_account_spinner", Localization.Key("deleting_account"));
        var popupManager = _stage.Game.PopupManager;
        popupManager.RequestInActiveSequence(spinner);
        _stage.Game.GameRoutineRunner.BeginRoutine(_stage.Game.GameServer.AccountsDeleter.DeleteAccounts(hasWorked =>
        {
            popupManager.ClosePopup(spinner);
            popupManager.RequestInActiveSequence(hasWorked
                ? new GenericPopupRequest("delete_account_success")
                    .SetDismissable(PopupDismissableType.None)
                    .SetTexts(Localization.Key("account_deletion"), Localization.Key("user_data_was_deleted"))
                    .SetLeftOkButton(() => Application.Current.Scenes.Find<SessionRestarter>()?.RequestSessionRestart())
                : GenericPopupRequest.TavrinErrorPopup(Localization.Key("delete_account_failed")));
        }));
    }
}
