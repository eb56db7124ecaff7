using System.Numerics;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>What the advisor is to say, and from where.</summary>
/// <param name="HasOverlay">Whether nothing else matters meanwhile.</param>
/// <param name="Window">What he speaks before, and shall hide the least of.</param>
/// <param name="ButtonText">What the player answers; none when he shall do something instead.</param>
public sealed record TutorialSpeech(
    ILocalizedString Text, AdvisorPositionType Position, CharacterType Character, bool HasOverlay, Component? Window, ILocalizedString? ButtonText);

/// <summary>
/// The advisor comes, talks and leaves. He is only told what to say now: whatever he is doing, he goes on from there, so the same words
/// again change nothing, and others at the same place only change the balloon.
/// </summary>
public sealed class TutorialDialog : Component
{
    private const string ScreenName = "tutorial_dialog";

    // Until he has come and can be read, clicks are meant for something else.
    private const double DeafSeconds = 0.9;

    // Hardly darkens the town: the player should see what the advisor talks about.
    private static readonly Colour Dusk = Colour.Hex(0x0A1C44, 0.12f);

    private readonly Dictionary<AdvisorPositionType, TutorialAdvisorView> _advisors = [];
    private readonly Tweener _overlayTweener;
    private TutorialSpeech? _wanted;
    private TutorialAdvisorView? _advisor;
    private TutorialSpeech? _said;
    private Action? _continueCallback;
    private double _hearsFrom;

    public TutorialDialog()
    {
        var screen = new SceneObject("Advisor", new UIRect()) { IsActive = false };
        screen.Rect.Fill();
        Overlay = new SceneObject("Overlay", new UIRect(), screen).Add(new Image { Colour = Dusk });
        Overlay.Object.Rect.Fill();
        _overlayTweener = Overlay.Object.Add(new Tweener(Tween.Fade(0, 1).Over(0.2f, Ease.Linear)));
        _overlayTweener.Reset();
        Overlay.Object.Add(new Button { TakesFocus = false }).Clicked += OnOverlayClicked;
        screen.Add(this);
    }

    public Image Overlay { get; }

    /// <summary>What is being said.</summary>
    public Component? Balloon => _advisor?.Balloon;

    private bool IsMoving => _advisor is { AdvisorTweener.IsPlaying: true } or { BalloonTweener.IsPlaying: true };

    /// <param name="continueCallback">The player has read it.</param>
    public void Show(TutorialSpeech speech, Action continueCallback)
    {
        if (_wanted == null)
        {
            ScreenView.PushScreenView(ScreenName);
            _hearsFrom = Application.Current.Clock.RealTime + DeafSeconds;
        }
        (_wanted, _continueCallback, Object.IsActive) = (speech, continueCallback, true);
        SetOverlay(speech.HasOverlay);
        GoOn();
    }

    public void Hide()
    {
        if (_wanted == null)
            return;
        ScreenView.PopScreenView(ScreenName);
        (_wanted, _continueCallback) = (null, null);
        SetOverlay(isShown: false);
        GoOn();
    }

    protected override void OnDestroyed()
    {
        if (_wanted != null)
            ScreenView.PopScreenView(ScreenName);
    }

    /// <summary>The next move on the way to what is wanted, as soon as the last one has ended.</summary>
    private void GoOn()
    {
        if (IsMoving)
            return;
        if (_said != null && _said != _wanted)
        {
            _said = null;
            _advisor!.BalloonTweener.PlayReverseFromEnd();
        }
        else if (_advisor != null && (_wanted == null || _advisor != GetAdvisor(_wanted.Position)))
        {
            // Comes back to its start when he is out of sight.
            if (_advisor.AdvisorTweener.IsAtEnd)
            {
                _advisor.AdvisorTweener.PlayReverseFromEnd();
                return;
            }
            _advisor.Object.IsActive = false;
            _advisor = null;
            GoOn();
        }
        else if (_wanted == null)
        {
            Object.IsActive = _overlayTweener.IsPlaying;
        }
        else if (_advisor is not { AdvisorTweener.IsAtEnd: true })
        {
            _advisor = GetAdvisor(_wanted.Position);
            _advisor.AdvisorImage.Sprite = CharacterSpriteAssetCollection.GetAsset(_wanted.Character);
            _advisor.Object.IsActive = true;
            _advisor.BalloonTweener.StopAndReset();
            _advisor.AdvisorTweener.PlayFromStart();
        }
        else if (_said == null)
        {
            Say(_wanted);
        }
    }

    private void Say(TutorialSpeech speech)
    {
        _said = speech;
        _advisor!.AdvisorImage.Sprite = CharacterSpriteAssetCollection.GetAsset(speech.Character);
        _advisor.Text.LocalizedString = speech.Text;
        _advisor.ContinueButton.Object.IsActive = speech.ButtonText != null;
        _advisor.ContinueButton.Texts[0].LocalizedString = speech.ButtonText;
        _advisor.PlaceBalloon(speech.Window);
        if (speech.ButtonText != null)
            _advisor.TakeKeys();
        _advisor.BalloonTweener.PlayFromStart();
    }

    private TutorialAdvisorView GetAdvisor(AdvisorPositionType position)
    {
        if (_advisors.TryGetValue(position, out var advisor))
            return advisor;
        advisor = new TutorialAdvisorView(position);
        advisor.Object.SetParent(Object);
        advisor.AdvisorTweener.FinishedPlaying += _ => GoOn();
        advisor.BalloonTweener.FinishedPlaying += _ => GoOn();
        advisor.ContinueButton.Clicked += OnContinueClicked;
        return _advisors[position] = advisor;
    }

    // Who is in a hurry sees all of it first, and answers with the next press.
    private void OnContinueClicked()
    {
        // A click beside him has taken them away.
        _advisor?.TakeKeys();
        if (Application.Current.Clock.RealTime < _hearsFrom)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        if (IsMoving || _said != _wanted)
        {
            while (IsMoving || _said != _wanted)
                FinishMove();
            return;
        }
        var callback = _continueCallback;
        _continueCallback = null;
        callback?.Invoke();
    }

    private void FinishMove()
    {
        foreach (var tweener in (ReadOnlySpan<Tweener>)[_advisor!.AdvisorTweener, _advisor.BalloonTweener])
        {
            if (tweener.IsPlaying)
                tweener.StopAndReset(resetToEnd: !tweener.IsPlaybackReversed);
        }
        GoOn();
    }

    private void OnOverlayClicked()
    {
        if (_wanted?.ButtonText != null)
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
