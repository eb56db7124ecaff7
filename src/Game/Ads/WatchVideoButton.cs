using System.Numerics;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>
/// Starts a film that brings the player something. While there is none it isn't there, or waits in grey and says so when it is pressed. The first one
/// that he ever sees tells that films are no adverts: whoever thinks so never presses it.
/// </summary>
public sealed class WatchVideoButton : Component
{
    private const string IsIntroducedKey = "HasHeardOfFilms";
    private const float IconSize = 48, TimeToLook = 1;

    // The note below it, with what points up from there.
    private static readonly Vector2 RoomForHint = new(460, 180);

    private readonly PopupManager _popupManager;
    private readonly Func<bool> _tryWatch;
    private readonly Func<bool>? _canWatch;
    private readonly ButtonStyleSettings _style;
    private readonly Image _icon = Build.Icon("video", IconSize);
    private readonly Spinner _spinner = Build.Spinner(IconSize);
    private readonly QVBText _label;
    private ILocalizedString? _text;
    private BaseAdsManager? _ads;
    private HUDHint? _hint;

    /// <param name="tryWatch">Starts the film, and tells whether it could.</param>
    /// <param name="canWatch">Whether there is anything to be had; without it always.</param>
    public WatchVideoButton(PopupManager popupManager, UIText text, Func<bool> tryWatch, Func<bool>? canWatch = null, Tone tone = Tone.Blue)
    {
        (_popupManager, _tryWatch, _canWatch, _style, _text) = (popupManager, tryWatch, canWatch, ButtonStyleSettings.Of(Tints.Of(tone)), text.Value);
        _label = Build.Heading(text).Middle();
        Button = Build.Pressable(tone, Build.Row(Build.Tight, _icon, _spinner, _label), 36, 76, [_label], [_icon]);
        Button.Clicked += OnClicked;
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>Whether a film would bring anything now. The button comes and goes with it.</summary>
    public bool IsOffered
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateLook();
        }
    } = true;

    public ILocalizedString Text
    {
        set
        {
            _text = value;
            UpdateLook();
        }
    }

    /// <param name="ads">The place whose films it shows.</param>
    public void Initialize(BaseAdsManager ads)
    {
        if (_ads != ads)
        {
            StopListening();
            _ads = ads;
            Listen(UpdateLook, on => ads.AvailabilityChangedEvent += on, on => ads.AvailabilityChangedEvent -= on);
        }
        UpdateLook();
    }

    /// <summary>For whoever knows that there is more or less to be had.</summary>
    public void UpdateLook()
    {
        var (isReady, isAllowed) = (_ads?.IsReady == true, _canWatch?.Invoke() != false);
        Button.Object.IsActive = IsOffered && _ads?.HasOffer == true;
        (_icon.Object.IsActive, _spinner.Object.IsActive, Button.IsInteractable) = (isReady, !isReady, isAllowed);
        _label.Object.IsActive = isReady;
        _label.LocalizedString = _text;
        Button.SetInteractableStyle(isReady && isAllowed ? _style : ButtonStyleAssetCollection.GetAsset(ButtonStyleType.RectangleLarge_Gray));
    }

    protected override void OnEnabled() => this.Invoke(Introduce, TimeToLook, realTime: true);

    private void Introduce()
    {
        var preferences = Application.Current.Preferences;
        if (preferences.GetBool(IsIntroducedKey, false) || _ads?.IsReady != true || !Button.Object.IsActiveInScene || HUDHint.IsAnyOpen || !HasRoomForHint())
            return;
        preferences.SetBool(IsIntroducedKey, true);
        HUDHint.Explain(Button, Localization.Key("films_are_ours"), ref _hint, isPassing: true);
    }

    // It stays for a while, and must not hide what the player may want to press instead.
    private bool HasRoomForHint()
    {
        var (button, screen) = (Button.Object.Rect.GetWorldRect(), Object.GetInParents<BasePopup>()?.Object ?? Object.GetInParents<Canvas>()!.Object);
        var note = new Rect(button.Centre.X - (RoomForHint.X / 2), button.Y - RoomForHint.Y, RoomForHint.X, RoomForHint.Y).Grow(-1);
        return note.Y >= screen.Rect.GetWorldRect().Y
            && !screen.GetInChildren<QVBButton>().Any(other => other.IsLive && other != Button && other.Object.Rect.GetWorldRect().Overlaps(note));
    }

    private void OnClicked()
    {
        if (_ads?.IsReady != true)
            Explain("ad_not_available", "please_wait", "no_video_ad_available", PopupHeaderStyleType.Square_White);
        else if (!_tryWatch())
            Explain("ad_failed_to_show", "error", "social_code_error", PopupHeaderStyleType.Square_Red);
    }

    private void Explain(string name, string title, string body, PopupHeaderStyleType header) => _popupManager.RequestInActiveSequence(
        new GenericPopupRequest(name).SetHeaderStyle(header).SetTexts(Localization.Key(title), Localization.Key(body)).SetLeftOkButton());
}
