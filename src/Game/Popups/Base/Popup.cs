using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>How the presenter opens and closes a popup. Everybody else asks the <see cref="PopupManager"/>.</summary>
public interface IPopup
{
    void OpenPopup(PopupRequest request);

    void ClosePopup(bool instant);
}

/// <summary>A popup that shows a request of the <see cref="PopupManager"/>.</summary>
public abstract class Popup : BasePopup, IPopup
{
    private PopupManager? _popupManager;

    /// <summary>What it shows, until it is out of sight.</summary>
    public PopupRequest? Request { get; private set; }

    public sealed override bool IsOpen => Request != null;

    public override bool CanPressModalBackground => CanCloseManually && IsDismissableBy(PopupDismissableType.ModalBackground);

    public override bool CanPressBackButton => CanCloseManually && IsDismissableBy(PopupDismissableType.BackButton);

    /// <summary>Once, when the popup is made. Those that need more of the game take it here.</summary>
    public virtual void Initialize(GameStage stage)
    {
        _popupManager = stage.Game.PopupManager;
        KeepListening();
        Initialize();
    }

    void IPopup.OpenPopup(PopupRequest request)
    {
        Request = request;
        OpenInternal();
    }

    void IPopup.ClosePopup(bool instant) => CloseInternal(instant);

    /// <summary>Shows another request in place of the present one.</summary>
    public void Refresh(PopupRequest request)
    {
        ((IPopup)this).ClosePopup(instant: true);
        ((IPopup)this).OpenPopup(request);
    }

    public void ClosePopup() => ClosePopup(instant: !CanPlayCloseAnimation);

    public void ClosePopup(bool instant)
    {
        if (Request != null)
            _popupManager?.ClosePopup(Request, instant);
    }

    /// <summary>Fills the popup. What it listens to from here on ends when it is out of sight.</summary>
    protected abstract void OnPopupOpen(PopupRequest request);

    protected sealed override void OnPopupOpen()
    {
        if (Request != null)
            OnPopupOpen(Request);
    }

    protected override void OnPopupClosed()
    {
        StopListening();
        Request = null;
        base.OnPopupClosed();
    }

    protected override void OnHandleCloseClicked()
    {
        AudioManager.PlayClip(Clip.PopupClose);
        ClosePopup();
    }

    protected override void OnDestroyed()
    {
        Request = null;
        base.OnDestroyed();
    }

    private bool IsDismissableBy(PopupDismissableType type) => Request?.Dismissable.Contains(type) == true;
}

/// <summary>The base of a popup: the presenter finds it by the class of the request.</summary>
public abstract class Popup<TRequest> : Popup
    where TRequest : PopupRequest
{
    public new TRequest? Request => (TRequest?)base.Request;

    protected abstract void OnPopupOpen(TRequest request);

    protected sealed override void OnPopupOpen(PopupRequest request) => OnPopupOpen((TRequest)request);
}
