namespace Harborside.Engine;

public enum ControlState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}

/// <summary>Base class of all controls. It determines whether the player can use the control, and in which state it is shown.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    private bool _isHovered;
    private bool _isPressed;

    /// <summary>Raised when the state or the focus has changed.</summary>
    public event Action? StateChanged;

    /// <summary>Whether the control itself can be used; see <see cref="IsUsable"/>.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            field = value;
            RefreshState();
        }
    } = true;

    /// <summary>Whether the control and all groups above it allow it to be used.</summary>
    public bool IsUsable => IsInteractable && CanvasGroup.IsUsable(Object);

    /// <summary>Whether the control can have the keyboard focus.</summary>
    public bool TakesFocus { get; init; } = true;

    /// <summary>Whether using the control has any effect. A button without a handler is only a picture, which the Tab key skips.</summary>
    public virtual bool HasUse => true;

    public ControlState State { get; private set; }

    public bool HasFocus => Application.Current.Events.Focus.Control == this;

    void IPointerEnter.OnPointerEnter(Pointer pointer)
    {
        _isHovered = pointer.Id == InputEvent.Mouse || pointer.IsDown;
        RefreshState();
    }

    void IPointerExit.OnPointerExit(Pointer pointer)
    {
        _isHovered = false;
        RefreshState();
    }

    void IPointerDown.OnPointerDown(Pointer pointer)
    {
        _isPressed = pointer.Button == PointerButton.Left;
        RefreshState();
        if (IsUsable)
            OnPressed(pointer);
    }

    void IPointerUp.OnPointerUp(Pointer pointer)
    {
        _isPressed = false;
        RefreshState();
    }

    /// <summary>Updates <see cref="State"/>. Call it when a group above has changed.</summary>
    public void RefreshState()
    {
        var state = !IsUsable ? ControlState.Disabled
            : _isPressed && _isHovered ? ControlState.Pressed
            : _isHovered || _isPressed ? ControlState.Hovered
            : ControlState.Normal;
        if (state == State)
            return;
        State = state;
        TellStateChanged();
    }

    internal void TellFocusChanged() => TellStateChanged();

    protected virtual void OnPressed(Pointer pointer)
    {
    }

    protected virtual void OnStateChanged()
    {
    }

    protected internal override void OnEnabled() => RefreshState();

    protected internal override void OnDisabled()
    {
        (_isHovered, _isPressed) = (false, false);
        RefreshState();
        Application.Current.Events.Focus.OnControlDisabled(this);
    }

    private void TellStateChanged()
    {
        OnStateChanged();
        StateChanged?.Invoke();
    }
}
