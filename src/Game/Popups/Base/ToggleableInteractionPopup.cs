namespace Harborside.Game.Popups;

/// <summary>A popup that can be disabled, for example while it waits for a response. It can't be closed meanwhile.</summary>
public abstract class ToggleableInteractionPopup<TRequest> : Popup<TRequest>
    where TRequest : PopupRequest
{
    /// <summary>The part of the popup that can be disabled. The derived class adds it to the frame or to a part of it.</summary>
    public CanvasGroup CanvasGroup { get; init; } = new();

    protected bool Interactable
    {
        get => CanvasGroup.IsInteractable;
        set => CanvasGroup.IsInteractable = value;
    }

    protected override bool CanCloseManually => base.CanCloseManually && Interactable;

    protected override void OnPopupOpen(TRequest request) => Interactable = true;

    protected override void OnPopupClose(bool instant)
    {
        Interactable = false;
        base.OnPopupClose(instant);
    }
}
