using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>
/// A button that starts a rewarded video. While no video is available, the button is grey, and clicking it only shows a message.
/// </summary>
public sealed class WatchVideoButton : Component
{
    private const float IconSize = 48;

    private readonly PopupManager _popupManager;
    private readonly Func<bool> _tryWatch;
    private readonly Func<bool>? _canWatch;
    private readonly Image _icon = Build.Icon("video", IconSize);
    private readonly Spinner _spinner = Build.Spinner(IconSize);
    private readonly QVBText _label, _upperLabel = Build.Text(default, new TextSize(20, true)).Middle();
    private BaseAdsManager? _ads;
    private ILocalizedString? _text, _upperText;

    /// <param name="tryWatch">Starts the video, and returns whether that worked.</param>
    /// <param name="canWatch">Whether there is a reward now. If it is null, there always is.</param>
    public WatchVideoButton(PopupManager popupManager, UIText text, Func<bool> tryWatch, Func<bool>? canWatch = null)
    {
        _popupManager = popupManager;
        _tryWatch = tryWatch;
        _canWatch = canWatch;
        _label = Build.Heading(text).Middle();
        _text = _label.LocalizedString;
        var content = Build.Column(-3, _upperLabel, Build.Row(Build.Tight, _icon, _spinner, _label));
        Button = Build.Pressable(Tone.Green, content, 36, 76, [_label], [_icon], [_upperLabel]);
        Button.Clicked += OnClicked;
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>Whether the button is visible. Set it to false while a video would have no effect.</summary>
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

    /// <param name="upperText">A small text above the other one.</param>
    public void SetTexts(ILocalizedString text, ILocalizedString? upperText = null)
    {
        (_text, _upperText) = (text, upperText);
        UpdateLook();
    }

    /// <param name="ads">The ad placement whose videos the button starts.</param>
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

    /// <summary>Updates the button. Call this when the result of canWatch may have changed.</summary>
    public void UpdateLook()
    {
        var (isReady, isAllowed) = (_ads?.IsReady == true, _canWatch?.Invoke() != false);
        Button.Object.IsActive = IsOffered;
        _icon.Object.IsActive = isReady;
        _spinner.Object.IsActive = !isReady;
        Button.IsInteractable = isAllowed;

        // The text says that it can take a while. A spinner alone would suggest a short wait.
        _label.LocalizedString = isReady ? _text : Localization.Key("film_later");
        _upperLabel.LocalizedString = _upperText;
        _upperLabel.Object.IsActive = isReady && _upperText != null;
        Button.SetInteractableStyle(isReady && isAllowed ? ButtonStyleType.RectangleLarge_Green : ButtonStyleType.RectangleLarge_Gray);
    }

    private void OnClicked()
    {
        if (_ads?.IsReady != true)
            _popupManager.RequestInActiveSequence(BaseAdsManager.CreateNoVideoPopup());
        else if (!_tryWatch())
            _popupManager.RequestInActiveSequence(new GenericPopupRequest("ad_failed_to_show")
                .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
                .SetTexts(Localization.Key("error"), Localization.Key("social_code_error"))
                .SetLeftOkButton());
    }
}
