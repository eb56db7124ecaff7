using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Creates the button that deletes the player's account. It asks twice for confirmation, and shows the result.</summary>
internal static class AccountsDeleterButton
{
    public static QVBButton Create(GameStage stage)
    {
        var button = Build.SmallButton("account_delete", Tone.Red);
        button.Clicked += () => AskToDelete(stage);
        return button;
    }

    private static void AskToDelete(GameStage stage) => Ask(
        stage,
        "delete_account",
        [Localization.Key("delete_account_lose_social_cloudsave"), Localization.Key("local_save_data_will_remain_available")],
        "dialog_cancel",
        "dialog_confirm",
        () => Ask(
            stage, "delete_account_confirm", [Localization.Key("cannot_be_undone")], "cancel", "delete_my_data", () => DeleteAccount(stage),
            TextStyleType.Shadow_RedOnBlack));

    private static void Ask(
        GameStage stage, string name, ReadOnlySpan<ILocalizedString> warnings, string no, string yes, Action onYes,
        TextStyleType textStyle = GenericPopupRequest.DefaultBodyStyle) =>
        stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest(name)
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(
                Localization.Key("account_deletion"),
                Localization.Join(Localization.LiteralWhiteSpace, [Localization.Key("are_you_sure_continue"), .. warnings]),
                bodyTextStyle: textStyle)
            .SetIcon(UISpriteAssetCollection.GetAsset(UISpriteType.Alert))
            .SetLeftButton(Localization.Key(no))
            .SetRightButton(Localization.Key(yes), onYes, ButtonStyleType.RectangleLarge_Red));

    private static void DeleteAccount(GameStage stage)
    {
        var spinner = new SpinnerPopupRequest("delete_account_spinner", Localization.Key("deleting_account"));
        var (popupManager, deleter) = (stage.Game.PopupManager, stage.Game.GameServer.AccountsDeleter);
        popupManager.RequestInActiveSequence(spinner);
        deleter.RequestFinishedEvent += OnFinished;
        deleter.DeleteAccounts(stage.Model.Forever.ForeverRoutineRunner);

        void OnFinished(bool hasWorked)
        {
            deleter.RequestFinishedEvent -= OnFinished;
            popupManager.ClosePopup(spinner);
            popupManager.RequestInActiveSequence(hasWorked
                ? new GenericPopupRequest("delete_account_success")
                    .SetDismissable(PopupDismissableType.None)
                    .SetTexts(Localization.Key("account_deletion"), Localization.Join(
                        Localization.LiteralWhiteSpace,
                        Localization.Key("user_data_was_deleted"),
                        Localization.Format(Localization.Key("x_will_restart_play_locally"), QVBUtilities.GameTitleLocalization)))
                    .SetLeftOkButton(() => Application.Current.Scenes.Find<SessionRestarter>()?.RequestSessionRestart())
                : new GenericPopupRequest("delete_account_failed")
                    .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
                    .SetTexts(Localization.Key("oops_something_went_wrong"), Localization.Key("ACCOUNT_ERROR"))
                    .SetLeftOkButton());
        }
    }
}
