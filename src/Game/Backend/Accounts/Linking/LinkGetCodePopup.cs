using System.Collections;
using System.Numerics;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Shows a code that the player enters on another device.</summary>
public sealed class LinkGetCodePopupRequest : PopupRequest
{
    public required AccountLinkingCode LinkCode { get; init; }
}

/// <summary>Closes when the code has expired.</summary>
internal sealed class LinkGetCodePopup : Popup<LinkGetCodePopupRequest>
{
    private readonly QVBText _code = Build.Heading().Middle();
    private readonly IconLabel _timer = Build.Timer();
    private Routine? _countdown;

    public LinkGetCodePopup()
    {
        _code.Transform.Scale = new Vector2(1.6f);
        this.In(Build.PopupFrame(
            "link_device",
            Tone.Blue,
            Build.Column(Build.Far, Build.Body(new UIText(Instructions)).Middle().Wrapped(), _code.High(90), _timer.Centred()),
            width: Build.Narrow));
    }

    /// <summary>Tells where to enter the code.</summary>
    public static ILocalizedString Instructions =>
        Localization.Format(Localization.Key("link_get_code_body"), Localization.Key("link_transfer_to"), Localization.Key("link_device"));

    public override string AnalyticsScreenName => "link_get_code";

    protected override void OnPopupOpen(LinkGetCodePopupRequest request)
    {
        _code.LocalizedString = Localization.Literal(request.LinkCode.Code);
        _countdown?.Stop();
        _countdown = StartRoutine(CountDown(request.LinkCode.ExpirationDateTime));
    }

    private IEnumerator CountDown(DateTime end)
    {
        while (end - AntiCheatDateTime.UtcNow is { TotalSeconds: > 0 } left)
        {
            _timer.Words!.LocalizedString = Localization.TimeSpan(left, hideSecondPartWhenZero: false);
            yield return new WaitRealSeconds(1);
        }
        ClosePopup();
    }
}
