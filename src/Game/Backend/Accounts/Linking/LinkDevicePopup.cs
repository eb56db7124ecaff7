using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>
/// Links two devices to one account: the player gets a code on one of them, and enters it on the other. Only for players who are signed in.
/// </summary>
public sealed class LinkDevicePopupRequest : PopupRequest;

internal sealed class LinkDevicePopup : ToggleableInteractionPopup<LinkDevicePopupRequest>
{
    private readonly GameStage _stage;

    public LinkDevicePopup(GameStage stage)
    {
        _stage = stage;
        var (getCode, useCode) = (Build.SmallButton("link_get_code"), Build.SmallButton("link_transfer_to"));
        getCode.Clicked += GetCode;
        useCode.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new LinkUseCodePopupRequest());
        var lines = Build.Column(
            Build.Tight,
            Line("computer", new(LinkGetCodePopup.Instructions), getCode.AsWideAs(useCode)),
            Line("laptop", "link_use_code_body", useCode));
        var window = Build.PopupFrame("link_device", Tone.Blue, lines);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public override string AnalyticsScreenName => "link_device";

    private static PaddingBox Line(string icon, UIText text, Component button) => Build.Line(Build.Icon(icon, 54), Build.Body(text).Wrapped(), button);

    private void GetCode()
    {
        Interactable = false;
        _stage.Game.SocialLoginManager.GetLinkCode(
            code =>
            {
                Interactable = true;
                _stage.Game.PopupManager.RequestInActiveSequence(new LinkGetCodePopupRequest { LinkCode = code });
            },
            error =>
            {
                Interactable = true;
                error.LogErrorResponse(nameof(LinkDevicePopup), error.ErrorMessage);
            });
    }
}
