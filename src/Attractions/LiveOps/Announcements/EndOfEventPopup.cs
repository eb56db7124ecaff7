using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class EndOfEventPopup : Popup<EndOfEventPopupRequest>, IPopupTemplate
{
    private Action? _closeCallback;

    public required QVBText BodyText { get; init; }

    public required Image LargeImage { get; init; }

    public override string AnalyticsScreenName => "end_of_event";

    public static Popup Create()
    {
        var (body, image, button) = (Build.Strong().Middle().Wrapped(), Build.Picture(null, 480, 320), Build.Button("event_goodbye"));
        var popup = new EndOfEventPopup { BodyText = body, LargeImage = image };
        button.Clicked += popup.OnCloseClicked;
        var content = Build.Column(Build.Far, image, body);
        return popup.In(Build.Window("end_of_event_title", Tone.Purple, content, button.Centred(), width: Build.Narrow));
    }

    protected override void OnPopupOpen(EndOfEventPopupRequest request)
    {
        _closeCallback = request.CloseCallback;
        Window!.Header.SetTitle(request.TitleTextOverride ?? Localization.Key("end_of_event_title"));
        BodyText.LocalizedString = request.BodyTextOverride
            ?? Localization.Format(Localization.Key("challenges_event_end_popup_body"), LiveOpsEventsUtility.GetEventTitle(request.LiveOpsEvent));
        LargeImage.Object.IsActive = request.OptionalLargeImage != null;
        LargeImage.Sprite = request.OptionalLargeImage;
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
