using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Popups;

/// <summary>Receives the Escape key while it is on top.</summary>
public interface IBackButtonReceiver
{
    void OnBackButtonPressed();
}

/// <summary>Base of all popups: how they open and close, have the focus, and can be dismissed.</summary>
public abstract class BasePopup : Component, IBackButtonReceiver
{
    private string? _lastScreenName;
    private SceneObject? _shield;

    /// <summary>Raised when the opening or closing animation has ended, with true for closing.</summary>
    public event Action<bool>? OpenCloseTweenerStoppedPlayingEvent;

    /// <summary>The opening animation. Played backwards for closing if there is no <see cref="CloseTweener"/>.</summary>
    public Tweener? OpenTweener { get; set; }

    public Tweener? CloseTweener { get; set; }

    /// <summary>The frame of the popup. Null for celebrations and other popups without a frame.</summary>
    public PopupFrame? Window { get; set; }

    /// <summary>Whether this is the top popup.</summary>
    public bool IsInFocus { get; private set; }

    public bool IsClosing { get; private set; }

    /// <summary>Whether the popup is completely open, so that the player has seen it.</summary>
    public bool IsOpened { get; private set; }

    public bool CanPlayCloseAnimation => (CloseTweener ?? OpenTweener) != null;

    public abstract string AnalyticsScreenName { get; }

    public abstract bool IsOpen { get; }

    /// <summary>
    /// The source under which the popup requests the full frame rate while it is open. Null if nothing on it scrolls or moves for long.
    /// </summary>
    protected virtual FPSLimitRequestSource? FluidFramesSource => null;

    /// <summary>The button that Escape clicks if the popup can't be dismissed by Escape itself.</summary>
    protected virtual Button? EscapeButton => Window?.CloseButton;

    protected virtual bool CanCloseManually => IsOpen;

    public virtual bool CanPressCloseButton => CanCloseManually;

    public virtual bool CanPressModalBackground => CanCloseManually;

    public virtual bool CanPressBackButton => CanCloseManually;

    public void SetFocus(bool isInFocus)
    {
        if (IsInFocus == isInFocus)
            return;
        IsInFocus = isInFocus;
        OnFocusChanged();
    }

    public void OnCloseClicked()
    {
        if (CanPressCloseButton)
            OnHandleCloseClicked();
    }

    public void OnModalBackgroundClicked()
    {
        if (CanPressModalBackground)
            OnHandleCloseClicked();
    }

    public virtual void OnBackButtonPressed()
    {
        // A tutorial may prevent the player from closing the popup.
        if (!CanvasGroup.IsUsable(Object))
            return;
        if (CanPressBackButton)
            OnHandleCloseClicked();
        else if (EscapeButton is { IsLive: true, IsUsable: true } button)
            button.Click();
    }

    /// <summary>
    /// Lets a key click a button, but only when the popup is completely open: the player mustn't answer what they haven't seen.
    /// </summary>
    public void OnKey(in InputEvent input)
    {
        if (IsOpened)
            Window?.Press(input);
    }

    /// <summary>Called when the player wants to close the popup. Override it to pay a reward or ask a question first.</summary>
    protected abstract void OnHandleCloseClicked();

    /// <summary>Hides the popup until it is opened.</summary>
    protected void Initialize()
    {
        Object.IsActive = false;
        if (OpenTweener != null)
            OpenTweener.FinishedPlaying += OnOpenTweenerFinished;
        if (CloseTweener != null)
            CloseTweener.FinishedPlaying += OnCloseTweenerFinished;
    }

    protected void OpenInternal()
    {
        IsClosing = false;
        StopAnimations();
        _shield?.IsActive = false;
        Object.IsActive = true;
        SetFocus(true);
        OnPopupOpen();
        if (!IsOpen || IsClosing)
            return;
        PushScreenView();
        if (FluidFramesSource is { } source)
            FPSLimiter.PushUnlimitedFPSRequest(source);
        if (OpenTweener == null)
        {
            IsOpened = true;
        }
        else
        {
            OpenTweener.PlayFromStart();
            FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
        }
        AudioManager.PlayClip(Clip.PopupOpen);
    }

    protected void CloseInternal(bool instant)
    {
        PopScreenView();
        IsOpened = false;
        SetFocus(false);
        OnPopupClose(instant);
        IsClosing = !instant && CanPlayCloseAnimation;
        if (!IsClosing)
        {
            StopAnimations();
            OnPopupClosed();
            return;
        }
        BlockClicks();
        if (CloseTweener != null)
        {
            OpenTweener?.StopIfPlaying();
            CloseTweener.PlayFromStart();
        }
        else
        {
            OpenTweener!.ReverseFromHere();
        }
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
    }

    /// <summary>Ends the opening animation at once.</summary>
    protected void ResetOpenAnimationToEnd()
    {
        if (IsOpen)
            OpenTweener?.StopAndReset(resetToEnd: true);
    }

    /// <summary>Must be called when <see cref="AnalyticsScreenName"/> changes, for example with another tab.</summary>
    protected void PushScreenView()
    {
        if (AnalyticsScreenName == _lastScreenName)
            return;
        ScreenView.UpdateScreenView(_lastScreenName, AnalyticsScreenName);
        _lastScreenName = AnalyticsScreenName;
    }

    protected virtual void OnPopupOpen()
    {
    }

    /// <summary>Called when the opening animation has ended. Not called for popups without one.</summary>
    protected virtual void OnPopupOpened()
    {
        IsOpened = true;

        // The player can type at once.
        if (Window?.Object.GetInChildren<InputField>().FirstOrDefault(static field => field is { IsLive: true, IsUsable: true }) is { } field)
            Application.Current.Events.Focus.Control = field;
    }

    protected virtual void OnPopupClose(bool instant)
    {
    }

    protected virtual void OnPopupClosed()
    {
        Object.IsActive = false;
        IsClosing = false;
        EndFullFrameRate();
    }

    protected virtual void OnFocusChanged()
    {
    }

    protected override void OnDestroyed()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
        EndFullFrameRate();
        PopScreenView();
    }

    private void EndFullFrameRate()
    {
        if (FluidFramesSource is { } source)
            FPSLimiter.PopUnlimitedFPSRequest(source);
    }

    private void PopScreenView()
    {
        if (_lastScreenName != null)
            ScreenView.PopScreenView(_lastScreenName);
        _lastScreenName = null;
    }

    // The popup has been answered, although its buttons are still visible until the closing animation ends.
    private void BlockClicks()
    {
        if (_shield == null)
        {
            _shield = new SceneObject("Shield", new UIRect(), Object);
            _shield.Rect.Fill();
            _shield.Add(new Placement { IgnoresLayout = true });
            _shield.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        }
        _shield.IsActive = true;
    }

    private void StopAnimations()
    {
        CloseTweener?.StopAndReset(resetToEnd: true);
        OpenTweener?.StopAndReset();
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
    }

    private void OnOpenTweenerFinished(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            OnPopupClosed();
        else
            OnPopupOpened();
        EndAnimation(tweener.IsPlaybackReversed);
    }

    private void OnCloseTweenerFinished(Tweener tweener)
    {
        OnPopupClosed();
        EndAnimation(isClosing: true);
    }

    private void EndAnimation(bool isClosing)
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
        OpenCloseTweenerStoppedPlayingEvent?.Invoke(isClosing);
    }
}
