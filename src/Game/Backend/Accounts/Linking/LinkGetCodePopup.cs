using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Shows a code, to be typed on the other device.</summary>
public sealed class LinkGetCodePopupRequest : PopupRequest
{
    public required AccountLinkingCode LinkCode { get; init; }
}

/// <summary>It closes by itself when the code has run out.</summary>
internal sealed class LinkGetCodePopup : Popup<LinkGetCodePopupRequest>, IPopupTemplate
{
    private Routine? _countdown;

    public required QVBText Code { get; init; }

    public required Sign Timer { get; init; }

    public override string AnalyticsScreenName => "link_get_code";

    public static Popup Create()
    {
        var (code, timer) = (Build.Heading().Middle(), Build.Timer());
        code.Transform.Scale = new System.Numerics.Vector2(1.6f);
        return new LinkGetCodePopup { Code = code, Timer = timer }.In(Build.Window(
            "link_device",
            Tone.Blue,
            Build.Column(Build.Far, Build.Body("link_get_code_body").Middle().Wrapped(), code.High(90), timer.Centred()),
            width: Build.Narrow));
    }

    protected override void OnPopupOpen(LinkGetCodePopupRequest request)
    {
        Code.LocalizedString = Localization.Literal(request.LinkCode.Code);
        _countdown?.Stop();
        _countdown = StartRoutine(CountDown(request.LinkCode.ExpirationDateTime));
    }

    private IEnumerator CountDown(DateTime end)
    {
        while (end - AntiCheatDateTime.UtcNow is { TotalSeconds: > 0 } left)
        {
            Timer.Words!.LocalizedString = Localization.TimeSpan(left, hideSecondPartWhenZero: false);
            yield return new WaitRealSeconds(1);
        }
        ClosePopup();
    }
}
