using System.Numerics;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tutorial;

/// <summary>A text of the advisor.</summary>
/// <param name="Text">Null if the advisor only stands there, without a speech balloon.</param>
/// <param name="Position">Where the advisor stands.</param>
/// <param name="Character">The character who speaks.</param>
/// <param name="HasOverlay">Whether a click anywhere on the screen is meant for the advisor.</param>
/// <param name="Window">The popup behind the advisor, of which the speech balloon should hide as little as possible.</param>
/// <param name="ButtonText">The text of the continue button, or null if the player must do something else to continue.</param>
/// <param name="Subject">The part of the popup that the text is about. It is more important than the rest.</param>
/// <param name="DialogYOffset">How much higher than usual the speech balloon is.</param>
public sealed record TutorialSpeech(
    ILocalizedString? Text, AdvisorPositionType Position, CharacterType Character, bool HasOverlay, Popup? Window, ILocalizedString? ButtonText,
    Component? Subject = null, int DialogYOffset = 0);

/// <summary>
/// Shows the advisor and what they say. Callers only set the text that should be visible now; the animations lead there from the present
/// state. The same text again changes nothing, and another text in the same position changes only the balloon.
/// </summary>
public sealed class TutorialDialog : Component
{
    private const string ScreenName = "tutorial_dialog";

    private readonly Dictionary<AdvisorPositionType, TutorialAdvisorView> _advisors = [];
    private TutorialSpeech? _requested;
    private TutorialAdvisorView? _advisor;
    private TutorialSpeech? _shown;
    private Action? _continueCallback;

    public TutorialDialog()
    {
        var screen = new SceneObject("Advisor", new UIRect()) { IsActive = false };
        screen.Rect.Fill();
        Overlay = new SceneObject("Overlay", new UIRect(), screen).Add(new Image { Colour = Colour.Clear, CatchesPointer = false });
        Overlay.Object.Rect.Fill();
        Overlay.Object.Add(new Button { TakesFocus = false }).Clicked += OnOverlayClicked;
        screen.Add(this);
    }

    public event Action? AdvisorPositionTypeChangedEvent;

    /// <summary>Where the advisor stands or is going.</summary>
    public AdvisorPositionType CurrentAdvisorPositionType => _requested?.Position ?? AdvisorPositionType.Right;

    /// <summary>Catches clicks on the rest of the screen, without darkening it: the advisor may talk about what is there.</summary>
    public Image Overlay { get; }

    /// <summary>The visible speech balloon.</summary>
    public Component? Balloon => _advisor?.SpeechBalloon;

    private bool IsAnimating => _advisor is { AdvisorTweener.IsPlaying: true } or { SpeechBalloon.DialogTweener.IsPlaying: true };

    /// <summary>Shows a text.</summary>
    /// <param name="speech">The text.</param>
    /// <param name="continueCallback">Called when the player clicks to continue.</param>
    public void Show(TutorialSpeech speech, Action continueCallback)
    {
        if (_requested == null)
            ScreenView.PushScreenView(ScreenName);
        var former = CurrentAdvisorPositionType;
        _requested = speech;
        _continueCallback = continueCallback;
        Object.IsActive = true;
        if (CurrentAdvisorPositionType != former)
            AdvisorPositionTypeChangedEvent?.Invoke();
        Overlay.CatchesPointer = speech.HasOverlay;
    }

    public void Hide()
    {
        if (_requested == null)
            return;
        ScreenView.PopScreenView(ScreenName);
        (_requested, _continueCallback) = (null, null);
        AdvisorPositionTypeChangedEvent?.Invoke();
        Overlay.CatchesPointer = false;
    }

    // After all updates, because the next tutorial may call the advisor back in the frame in which the last one has ended.
    protected override void OnLateUpdate() => Animate();

    protected override void OnDestroyed()
    {
        if (_requested != null)
            ScreenView.PopScreenView(ScreenName);
    }

    /// <summary>Starts the next animation towards the requested state, unless one is playing.</summary>
    private void Animate()
    {
        if (_advisor != null && (_requested == null || _advisor != GetAdvisor(_requested.Position)))
            Leave(_advisor);
        if (IsAnimating)
            return;
        if (_shown != null && _shown != _requested)
        {
            _shown = null;
            _advisor!.SpeechBalloon.HideDialog();
        }
        else if (_requested == null)
        {
            Object.IsActive = false;
        }
        else if (_shown == null && CharacterSpriteAssetCollection.GetAsset(_requested.Character) is var picture
            && !new WaitForPictures([picture]).KeepWaiting)
        {
            var isHere = _advisor is { AdvisorTweener.IsAtEnd: true };
            _advisor ??= GetAdvisor(_requested.Position);
            _advisor.AdvisorImage.Sprite = picture;
            if (isHere)
                Say(_requested);
            else
                Enter(_advisor);
        }
    }

    // The advisor and the balloon disappear together, at once, even if they are still appearing: a popup may be opening behind them.
    private void Leave(TutorialAdvisorView advisor)
    {
        _shown = null;
        if (advisor.AdvisorTweener.CanPlayReverse)
            advisor.AdvisorTweener.ReverseFromHere();
        advisor.SpeechBalloon.HideDialog();
        if (IsAnimating)
            return;
        advisor.Object.IsActive = false;
        _advisor = null;
    }

    private static void Enter(TutorialAdvisorView advisor)
    {
        advisor.Object.IsActive = true;
        advisor.SpeechBalloon.Hide();
        advisor.AdvisorTweener.PlayFromStart();
    }

    private void Say(TutorialSpeech speech)
    {
        _shown = speech;
        if (speech.Text == null)
            return;
        _advisor!.SpeechBalloon.ShowDialog(
            speech.Text, CharacterSpriteAssetCollection.GetName(speech.Character), speech.ButtonText != null, speech.ButtonText);
        _advisor.PlaceBalloon(speech.Window, speech.Subject);
        _advisor.SpeechBalloon.Transform.Shift += new Vector2(0, speech.DialogYOffset);
        if (speech.ButtonText != null)
            _advisor.FocusContinueButton();

        // PlaceBalloon may have shown the whole balloon to measure it.
        _advisor.SpeechBalloon.DialogTweener.PlayFromStart();
    }

    private TutorialAdvisorView GetAdvisor(AdvisorPositionType position)
    {
        if (_advisors.TryGetValue(position, out var advisor))
            return advisor;
        advisor = new TutorialAdvisorView(position);
        advisor.Object.SetParent(Object);
        advisor.SpeechBalloon.ContinueButton.Clicked += OnContinueClicked;
        return _advisors[position] = advisor;
    }

    // A click during the animations ends them, so that the text can be read. Only the next click continues. The second half of a double click
    // does nothing, so that nobody skips a text by accident.
    private void OnContinueClicked()
    {
        // A click elsewhere has taken the focus from the continue button.
        _advisor?.FocusContinueButton();
        if (Application.Current.Events.IsSecondHalf)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        if (IsAnimating || _shown != _requested)
        {
            while (IsAnimating)
                FinishAnimation();
            return;
        }
        var callback = _continueCallback;
        _continueCallback = null;
        callback?.Invoke();
    }

    private void FinishAnimation()
    {
        foreach (var tweener in (ReadOnlySpan<Tweener>)[_advisor!.AdvisorTweener, _advisor.SpeechBalloon.DialogTweener])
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
}
