using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Whoever is on top hears the back key.</summary>
public interface IBackButtonReceiver
{
    void OnBackButtonPressed();
}

/// <summary>What all popups share: how they open, close and have the focus, and what may close them.</summary>
public abstract class BasePopup : Component, IBackButtonReceiver
{
    private string? _lastScreenName;
    private SceneObject? _shield;

    /// <summary>An opening or a closing has come to its end; true is a closing.</summary>
    public event Action<bool>? OpenCloseTweenerStoppedPlayingEvent;

    /// <summary>Played backwards it also closes, unless there is a <see cref="CloseTweener"/>.</summary>
    public Tweener? OpenTweener { get; set; }

    public Tweener? CloseTweener { get; set; }

    /// <summary>None where a popup is a feast, or nothing but a picture.</summary>
    public PopupFrame? Window { get; set; }

    /// <summary>Whether it is the top of its stack.</summary>
    public bool IsInFocus { get; private set; }

    public bool IsClosing { get; private set; }

    /// <summary>Whether it stands still, ready to be read.</summary>
    public bool IsOpened { get; private set; }

    public bool CanPlayCloseAnimation => (CloseTweener ?? OpenTweener) != null;

    /// <summary>Its name in reports.</summary>
    public abstract string AnalyticsScreenName { get; }

    public abstract bool IsOpen { get; }

    /// <summary>In whose name it asks for fluid frames while it is open, if there is more on it to be moved or seen moving.</summary>
    protected virtual FPSLimitRequestSource? FluidFramesSource => null;

    protected virtual bool CanCloseManually => IsOpen;

    public virtual bool CanPressCloseButton => CanCloseManually;

    public virtual bool CanPressModalBackground => CanCloseManually;

    public virtual bool CanPressBackButton => CanCloseManually;

    public void SetFocus(bool isInFocus)
    {
        if (IsInFocus == isInFocus)
            return;
        IsInFocus = isInFocus;
        OnPopupFocusChanged();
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
        // A lesson may keep the player from it.
        if (!CanvasGroup.IsUsable(Object))
            return;
        if (CanPressBackButton)
            OnHandleCloseClicked();
        else if (Window?.CloseButton is { IsLive: true, IsUsable: true } cross)
            cross.Click();
    }

    /// <summary>Lets a key answer, once the popup stands still: nobody answers what he hasn't seen.</summary>
    public void OnKey(in InputEvent input)
    {
        if (IsOpened)
            Window?.Press(input);
    }

    /// <summary>The player wants to leave. Whoever pays out first, or asks back, does it here.</summary>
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
        KeepAnswersAway();
        if (CloseTweener != null)
            CloseTweener.PlayFromStart();
        else
            OpenTweener!.TurnBack();
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
    }

    /// <summary>To be called when the popup shows something with another name, such as another tab.</summary>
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

    /// <summary>The opening has ended. Popups without one never hear this.</summary>
    protected virtual void OnPopupOpened() => IsOpened = true;

    protected virtual void OnPopupClose(bool instant)
    {
    }

    protected virtual void OnPopupClosed()
    {
        Object.IsActive = false;
        IsClosing = false;
        WithdrawFluidFrames();
    }

    protected virtual void OnPopupFocusChanged()
    {
    }

    protected override void OnDestroyed()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BasePopup);
        WithdrawFluidFrames();
        PopScreenView();
    }

    private void WithdrawFluidFrames()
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

    // While it leaves, the second half of a double click would give the same answer again.
    private void KeepAnswersAway()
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
