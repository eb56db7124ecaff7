using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class BasicAnnouncementPopup : Popup<BasicAnnouncementPopupRequest>, IPopupTemplate
{
    private Action? _closeCallback;

    public required Image Background { get; init; }

    public required QVBText SubtitleText { get; init; }

    public required QVBText DescriptionText { get; init; }

    public override string AnalyticsScreenName => "basic_liveops_announcement";

    public static Popup Create()
    {
        var (background, subtitle, description) = (Build.Picture(null, 640, 360), Build.Heading().Middle().Wrapped(), Build.Body().Middle().Wrapped());
        var button = Build.Button("play_now", Tone.Green);
        var popup = new BasicAnnouncementPopup { Background = background, SubtitleText = subtitle, DescriptionText = description };
        button.Clicked += popup.OnCloseClicked;
        var content = Build.Column(Build.Near, background.Centred(), subtitle, description);
        return popup.In(Build.Window("limited_time_offer", Tone.Purple, content, button.Centred(), width: Build.Narrow));
    }

    protected override void OnPopupOpen(BasicAnnouncementPopupRequest request)
    {
        _closeCallback = request.CloseCallback;
        var asset = request.LoadedAsset;
        Background.Sprite = asset.GetImage(AnnouncementPopupRequest.BackgroundImageKey);
        Window!.Header.SetTitle(asset.GetText("Title", out _));
        SubtitleText.LocalizedString = asset.GetText("Subtitle", out _);
        DescriptionText.LocalizedString = asset.GetText("Description", out _);
    }

    protected override void OnPopupClosed()
    {
        _closeCallback?.Invoke();
        _closeCallback = null;
        base.OnPopupClosed();
    }
}
