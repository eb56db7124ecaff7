using System.Collections;
using System.Numerics;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A text of the advisor.</summary>
/// <param name="Position">Where the advisor stands.</param>
/// <param name="Character">The character who speaks.</param>
/// <param name="HasOverlay">Whether the rest of the screen is darkened and can't be clicked.</param>
/// <param name="Window">The popup behind the advisor, of which the speech balloon should hide as little as possible.</param>
/// <param name="ButtonText">The text of the continue button, or null if the player must do something else to continue.</param>
public sealed record TutorialSpeech(
    ILocalizedString Text, AdvisorPositionType Position, CharacterType Character, bool HasOverlay, Component? Window, ILocalizedString? ButtonText);

/// <summary>
/// Shows the advisor and what they say. Callers only set the text that should be visible now; the animations lead there from the present
/// state. The same text again changes nothing, and another text in the same position changes only the balloon.
/// </summary>
public sealed class TutorialDialog : Component
{
    private const string ScreenName = "tutorial_dialog";

    // Clicks in the first moments are ignored, because they were meant for something else.
    private const double IgnoreClickSeconds = 0.9;

    // Only slightly dark, because the player should see what the advisor talks about.
    private static readonly Colour OverlayColour = Colour.Hex(0x0A1C44, 0.12f);

    private readonly Dictionary<AdvisorPositionType, TutorialAdvisorView> _advisors = [];
    private readonly Tweener _overlayTweener;
    private TutorialSpeech? _requested;
    private TutorialAdvisorView? _advisor;
    private TutorialSpeech? _shown;
    private Action? _continueCallback;
    private double _acceptsClicksFrom;

    public TutorialDialog()
    {
        var screen = new SceneObject("Advisor", new UIRect()) { IsActive = false };
        screen.Rect.Fill();
        Overlay = new SceneObject("Overlay", new UIRect(), screen).Add(new Image { Colour = OverlayColour });
        Overlay.Object.Rect.Fill();
        _overlayTweener = Overlay.Object.Add(new Tweener(Tween.Fade(0, 1).Over(0.2f, Ease.Linear)));
        _overlayTweener.Reset();
        Overlay.Object.Add(new Button { TakesFocus = false }).Clicked += OnOverlayClicked;
        screen.Add(this);
    }

    public Image Overlay { get; }

    /// <summary>The visible speech balloon.</summary>
    public Component? Balloon => _advisor?.Balloon;

    private bool IsAnimating => _advisor is { AdvisorTweener.IsPlaying: true } or { BalloonTweener.IsPlaying: true };

    /// <summary>Shows a text.</summary>
    /// <param name="speech">The text.</param>
    /// <param name="continueCallback">Called when the player clicks to continue.</param>
    public void Show(TutorialSpeech speech, Action continueCallback)
    {
        if (_requested == null)
        {
            ScreenView.PushScreenView(ScreenName);
            _acceptsClicksFrom = Application.Current.Clock.RealTime + IgnoreClickSeconds;
        }
        (_requested, _continueCallback, Object.IsActive) = (speech, continueCallback, true);
        SetOverlay(speech.HasOverlay);
        Animate();
    }

    public void Hide()
    {
        if (_requested == null)
            return;
        ScreenView.PopScreenView(ScreenName);
        (_requested, _continueCallback) = (null, null);
        SetOverlay(isShown: false);
        Animate();
    }

    protected override void OnDestroyed()
    {
        if (_requested != null)
            ScreenView.PopScreenView(ScreenName);
    }

    /// <summary>Starts the next animation towards the requested state. Called again when it has ended.</summary>
    private void Animate()
    {
        if (IsAnimating)
            return;
        if (_shown != null && _shown != _requested)
        {
            _shown = null;
            _advisor!.BalloonTweener.PlayReverseFromEnd();
        }
        else if (_advisor != null && (_requested == null || _advisor != GetAdvisor(_requested.Position)))
        {
            // When this animation has ended, the method is called again, and the tweener is at its start.
            if (_advisor.AdvisorTweener.IsAtEnd)
            {
                _advisor.AdvisorTweener.PlayReverseFromEnd();
                return;
            }
            _advisor.Object.IsActive = false;
            _advisor = null;
            Animate();
        }
        else if (_requested == null)
        {
            Object.IsActive = _overlayTweener.IsPlaying;
        }
        else if (_advisor is not { AdvisorTweener.IsAtEnd: true })
        {
            _advisor = GetAdvisor(_requested.Position);
            _advisor.AdvisorImage.Sprite = CharacterSpriteAssetCollection.GetAsset(_requested.Character);
            _advisor.Object.IsActive = true;
            _advisor.BalloonTweener.StopAndReset();
            _advisor.AdvisorTweener.PlayFromStart();
        }
        else if (_shown == null)
        {
            Say(_requested);
        }
    }

    private void Say(TutorialSpeech speech)
    {
        _shown = speech;
        StartRoutine(ShowMood(speech));
        _advisor!.Text.LocalizedString = speech.Text;
        _advisor.ContinueButton.Object.IsActive = speech.ButtonText != null;
        _advisor.ContinueButton.Texts[0].LocalizedString = speech.ButtonText;
        _advisor.PlaceBalloon(speech.Window);
        if (speech.ButtonText != null)
            _advisor.FocusContinueButton();
        _advisor.BalloonTweener.PlayFromStart();
    }

    // The former picture stays until the next one is loaded. Otherwise, the advisor would disappear for some frames.
    private IEnumerator ShowMood(TutorialSpeech speech)
    {
        var picture = CharacterSpriteAssetCollection.GetAsset(speech.Character);
        yield return new WaitForPictures([picture]);
        if (_shown == speech)
            _advisor!.AdvisorImage.Sprite = picture;
    }

    private TutorialAdvisorView GetAdvisor(AdvisorPositionType position)
    {
        if (_advisors.TryGetValue(position, out var advisor))
            return advisor;
        advisor = new TutorialAdvisorView(position);
        advisor.Object.SetParent(Object);
        advisor.AdvisorTweener.FinishedPlaying += _ => Animate();
        advisor.BalloonTweener.FinishedPlaying += _ => Animate();
        advisor.ContinueButton.Clicked += OnContinueClicked;
        return _advisors[position] = advisor;
    }

    // A click during the animations ends them, so that the text can be read. Only the next click continues.
    private void OnContinueClicked()
    {
        // A click elsewhere has taken the focus from the continue button.
        _advisor?.FocusContinueButton();
        if (Application.Current.Clock.RealTime < _acceptsClicksFrom)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        if (IsAnimating || _shown != _requested)
        {
            while (IsAnimating || _shown != _requested)
                FinishAnimation();
            return;
        }
        var callback = _continueCallback;
        _continueCallback = null;
        callback?.Invoke();
    }

    private void FinishAnimation()
    {
        foreach (var tweener in (ReadOnlySpan<Tweener>)[_advisor!.AdvisorTweener, _advisor.BalloonTweener])
        {
            if (tweener.IsPlaying)
                tweener.StopAndReset(resetToEnd: !tweener.IsPlaybackReversed);
        }
        Animate();
    }

    private void OnOverlayClicked()
    {
        if (_requested?.ButtonText != null)
            OnContinueClicked();
    }

    private void SetOverlay(bool isShown)
    {
        Overlay.CatchesPointer = isShown;
        if (isShown && _overlayTweener.CanPlay)
            _overlayTweener.PlayFromStart();
        else if (!isShown && _overlayTweener.CanPlayReverse)
            _overlayTweener.PlayReverseFromEnd();
    }
}
