namespace Harborside.Game.Popups;

/// <summary>A popup that can't be used or left while it waits for an answer.</summary>
public abstract class ToggleableInteractionPopup<TRequest> : Popup<TRequest>
    where TRequest : PopupRequest
{
    /// <summary>What it lies on can't be used meanwhile: the window, or a part of it.</summary>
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
