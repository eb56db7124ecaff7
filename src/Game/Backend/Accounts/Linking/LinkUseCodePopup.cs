using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

public sealed class LinkUseCodePopupRequest : PopupRequest;

/// <summary>
/// Asks for the code that another device shows, and links this device to the account of that one. Before that, shows the name and level of the other account
/// and asks for confirmation.
/// </summary>
internal sealed class LinkUseCodePopup : ToggleableInteractionPopup<LinkUseCodePopupRequest>
{
    // Longer than a code, because players also paste the spaces around it.
    private const int MaxCodeLength = 40;

    private readonly GameStage _stage;

    public LinkUseCodePopup(GameStage stage)
    {
        _stage = stage;
        var confirm = Build.Button("continue_message_simple");
        confirm.Clicked += Confirm;
        Code.Submitted += _ => Confirm();
        var window = Build.PopupFrame(
            "link_device",
            Tone.Blue,
            Build.Column(Build.Near, Build.Body("link_use_code_body").Middle().Wrapped(), Code),
            confirm,
            width: Build.Narrow);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public InputField Code { get; } = Build.Input("link_code", MaxCodeLength);

    public override string AnalyticsScreenName => "link_use_code";

    protected override void OnPopupOpen(LinkUseCodePopupRequest request)
    {
        base.OnPopupOpen(request);
        Code.Text = "";
    }

    private void Confirm()
    {
        Interactable = false;
        _stage.Game.SocialLoginManager.GetLinkCodeMetadata(
            Code.Text,
            (code, owner) =>
            {
                Interactable = true;
                AskToLink(code, owner);
            },
            error => OnFailed(error, nameof(LinkUseCodePopup), error.ErrorMessage));
    }

    private void AskToLink(string code, AccountLinkingMetadata owner) => _stage.Game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest("link_confirm")
            .SetTexts(
                Localization.Key("link_device"),
                Localization.Format(
                    Localization.Key("link_confirm_body"), Localization.Literal(owner.DisplayName), Localization.Integer(owner.PlayerLevel)))
            .SetLeftOkButton(() =>
            {
                Interactable = false;
                _stage.Game.SocialLoginManager.LinkAccount(
                    code, OnLinked, error => OnFailed(error, "LinkConfirmPopup", "Couldn't link accounts with the given code, as it was not valid"));
            })
            .SetRightCancelButton());

    // CloudStorage reads the save of the other account meanwhile. The new scene asks the player which town to keep.
    private void OnLinked()
    {
        ClosePopup();
        _stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("link_device_success")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("link_device"), Localization.Key("link_account_success"))
            .SetLeftOkButton(() => _stage.SceneLoader.LoadScene(new GameSceneRequest(_stage.Model))));
    }

    private void OnFailed(TavrinErrorResponse error, string context, string message)
    {
        Interactable = true;
        error.LogErrorResponse(context, message);

        // With this code, the player is asked first which town to keep.
        if (error.ErrorCode is not TavrinAPIResponseCode.CloudStorageNotOwned)
            _stage.Game.SocialLoginManager.ShowError(LinkTavrinErrorPopupConverter.ToUserErrorMessage(error.ErrorCode));
    }
}
