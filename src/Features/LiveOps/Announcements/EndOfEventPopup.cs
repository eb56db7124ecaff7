using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class EndOfEventPopup : Popup<EndOfEventPopupRequest>
{
    private readonly QVBText _body = Build.Strong().Middle().Wrapped();
    private readonly Image _image = Build.Picture(null, 480, 320);
    private Action? _closeCallback;

    public EndOfEventPopup()
    {
        var button = Build.Button("event_goodbye");
        button.Clicked += OnCloseClicked;
        this.In(Build.PopupFrame("end_of_event_title", Tone.Purple, Build.Column(Build.Far, _image, _body), button.Centred(), width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "end_of_event";

    protected override void OnPopupOpen(EndOfEventPopupRequest request)
    {
        _closeCallback = request.CloseCallback;
        Window!.Header.SetTitle(
            Localization.IsNullOrEmpty(request.TitleTextOverride) ? Localization.Key("end_of_event_title") : request.TitleTextOverride);
        _body.LocalizedString = Localization.IsNullOrEmpty(request.BodyTextOverride)
            ? Localization.Format(Localization.Key("challenges_event_end_popup_body"), LiveOpsEventsUtility.GetEventTitle(request.LiveOpsEvent))
            : request.BodyTextOverride;
        _image.Object.IsActive = request.OptionalLargeImage != null;
        _image.Sprite = request.OptionalLargeImage;
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
