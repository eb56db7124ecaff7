using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

public sealed class GiftCodePopupRequest : PopupRequest;

/// <summary>Lets the player type a gift code.</summary>
internal sealed class GiftCodePopup : Popup<GiftCodePopupRequest>
{
    private const int MaxCodeLength = 40;

    private readonly DeepLinkingManager _codes;

    public GiftCodePopup(GameStage stage)
    {
        _codes = stage.Game.DeepLinkingManager;
        Code.Changed += _ => ShowState();
        Code.Submitted += _ => Redeem();
        TakeButton.Clicked += Redeem;
        this.In(Build.PopupFrame("gift_code", Tone.Blue, Build.Column(Build.Near, Message, Code), TakeButton, width: Build.Narrow));
    }

    public InputField Code { get; } = Build.Input("link_code", MaxCodeLength);

    public QVBButton TakeButton { get; } = Build.Button("collect");

    /// <summary>The instructions or, after a failed attempt, the reason of the failure.</summary>
    public QVBText Message { get; } = Build.Body().Middle().Wrapped();

    public override string AnalyticsScreenName => "gift_code";

    protected override void OnPopupOpen(GiftCodePopupRequest request)
    {
        Code.Text = "";
        Say("gift_code_text");
        ShowState();
    }

    private void ShowState() => TakeButton.IsInteractable = Code.Text.Trim().Length > 0;

    private void Redeem()
    {
        var code = Code.Text.Trim();
        if (code.Length == 0)
            return;
        if (_codes.IsRedeemed(code))
            Say("gift_code_redeemed");
        else if (_codes.TryRedeem(code, isExpected: true))
        {
            Analytics.GiftCodeRedeemed();
            ClosePopup();
        }
        else
            Say("link_invalid_or_expired");
    }

    private void Say(string text) => Message.LocalizedString = Localization.Key(text);
}
