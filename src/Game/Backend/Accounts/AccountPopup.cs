using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Shows who is signed in, and what can be done with his account.</summary>
public sealed class AccountPopupRequest : PopupRequest;

internal sealed class AccountPopup : ToggleableInteractionPopup<AccountPopupRequest>
{
    private readonly GameStage _stage;
    private readonly TavrinServer _server;
    private readonly QVBText _name = Build.Strong().Wrapped();
    private readonly QVBButton _signIn = Build.Little("sign_in", Tone.Green), _signOut = Build.Little("log_out"), _getCode = Build.Little("link_get_code");
    private readonly Component _linking, _deletion;

    public AccountPopup(GameStage stage)
    {
        (_stage, _server) = (stage, stage.Game.GameServer.TavrinServer);
        var (look, useCode, delete) = (Build.Little("account_look"), Build.Little("link_use_code"), Build.Little("account_delete", Tone.Red));
        _linking = Line("laptop", "link_device", Build.Row(Build.Tight, _getCode, useCode));
        (Drawer, _deletion) = (Line("globe", "account_drawer", look), Line("bin", "account_deletion", delete));
        _signIn.Clicked += stage.Game.SocialLoginManager.Login;
        _signOut.Clicked += stage.Game.SocialLoginManager.Logout;
        look.Clicked += OpenDrawer;
        _getCode.Clicked += RequestCode;
        useCode.Clicked += stage.Game.SocialLoginManager.UseCode;
        delete.Clicked += AskToDelete;
        var account = Build.Line(Build.Icon("people", 54), _name, Build.Row(Build.Tight, _signIn, _signOut)).High(84);
        var window = Build.Window("account_title", Tone.Blue, Build.Column(Build.Tight, account, _linking, Drawer, _deletion));
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public Component Drawer { get; }

    public override string AnalyticsScreenName => "link_device";

    protected override void OnPopupOpen(AccountPopupRequest request)
    {
        base.OnPopupOpen(request);
        Listen(ShowAccount, on => _server.CachedMasterAccountDataChangedEvent += on, on => _server.CachedMasterAccountDataChangedEvent -= on);
        ShowAccount();
    }

    private static Inset Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    private void ShowAccount()
    {
        var (account, hasOwnBackend) = (_server.IsAuthenticated ? _server.CachedMasterAccountUserData : null, Servers.Current.HasOwnBackend);
        _name.LocalizedString = account switch
        {
            null => Localization.Key(_server.AuthenticationController.HasConnectionFailure ? "account_offline" : "account_signed_out"),
            _ when hasOwnBackend => Localization.Key("account_here"),
            _ => Localization.Format(Localization.Key("account_signed_in"), Localization.Literal(account.DisplayName)),
        };
        _signIn.Object.IsActive = account == null;
        _signOut.Object.IsActive = account != null && !hasOwnBackend;
        Drawer.Object.IsActive = account != null;
        (_linking.Object.IsActive, _getCode.Object.IsActive) = (!hasOwnBackend, account != null);
        _deletion.Object.IsActive = account != null || _stage.Game.GameServer.AccountsDeleter.IsUnfinished;
    }

    private void OpenDrawer()
    {
        Interactable = false;
        _server.CloudStorage.Drawer.GetAll(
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
        _server.API.UsersAPI.GetAccountLinkCode(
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
