using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Used only by the presenter to open and close popups. All other classes use the <see cref="PopupManager"/>.</summary>
public interface IPopup
{
    void OpenPopup(PopupRequest request);

    void ClosePopup(bool instant);
}

/// <summary>A popup that shows a request of the <see cref="PopupManager"/>.</summary>
public abstract class Popup : BasePopup, IPopup
{
    /// <summary>The request that the popup shows, until it is hidden.</summary>
    public PopupRequest? Request { get; private set; }

    public sealed override bool IsOpen => Request != null;

    public override bool CanPressModalBackground => CanCloseManually && IsDismissableBy(PopupDismissableType.ModalBackground);

    public override bool CanPressBackButton => CanCloseManually && IsDismissableBy(PopupDismissableType.BackButton);

    /// <summary>Null until the popup is initialized.</summary>
    protected PopupManager? PopupManager { get; private set; }

    /// <summary>Called once, when the popup is created. Popups that need more of the game override this method.</summary>
    public virtual void Initialize(GameStage stage)
    {
        PopupManager = stage.Game.PopupManager;
        KeepListening();
        Initialize();
    }

    void IPopup.OpenPopup(PopupRequest request)
    {
        Request = request;
        OpenInternal();
    }

    void IPopup.ClosePopup(bool instant) => CloseInternal(instant);

    /// <summary>Shows another request in place of the present one, without an animation.</summary>
    public void Refresh(PopupRequest request)
    {
        ((IPopup)this).ClosePopup(instant: true);
        ((IPopup)this).OpenPopup(request);
    }

    public void ClosePopup() => ClosePopup(instant: !CanPlayCloseAnimation);

    public void ClosePopup(bool instant)
    {
        if (Request != null)
            PopupManager?.ClosePopup(Request, instant);
    }

    /// <summary>Fills the popup. Subscriptions that are made from here on end when the popup is hidden.</summary>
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

/// <summary>Base of the popups for one class of requests. The presenter finds the popup by that class.</summary>
public abstract class Popup<TRequest> : Popup
    where TRequest : PopupRequest
{
    public new TRequest? Request => (TRequest?)base.Request;

    protected abstract void OnPopupOpen(TRequest request);

    protected sealed override void OnPopupOpen(PopupRequest request) => OnPopupOpen((TRequest)request);
}
