namespace Harborside.Engine;

/// <summary>A control that the player can click, or press with Enter or the space bar while it has the focus.</summary>
public class Button : Control, IPointerClick, IKeyHandler
{
    // How long a costly button ignores clicks after it has appeared. Three quick clicks take less.
    private const double ReactionSeconds = 0.5;

    private long _lastFrame = -1;
    private double _appeared;

    public event Action? Clicked;

    public override bool HasUse => Clicked != null;

    /// <summary>Whether the button spends something. Then it ignores the second half of a double click, and clicks before it can be seen.</summary>
    public bool IsCostly { get; set; }

    /// <summary>
    /// Whether a second click would reverse the first one, or answer the next row of a list. Then the button ignores the second half of a
    /// double click.
    /// </summary>
    public bool IsSwitch { get; set; }

    private bool IgnoresPress => ((IsCostly || IsSwitch) && Application.Current.Events.IsSecondHalf)
        || (IsCostly && Application.Current.Clock.RealTime - _appeared < ReactionSeconds);

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left && !IgnoresPress)
            Click();
    }

    bool IKeyHandler.OnKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Enter or Key.KeypadEnter or Key.Space, IsRepeat: false }
            || input.Modifiers.HasFlag(KeyModifiers.Alt))
            return false;
        if (!IgnoresPress)
            Click();
        return true;
    }

    /// <summary>Clicks the button as the player would; a second click in one frame doesn't count.</summary>
    public void Click()
    {
        var frame = Application.Current.Clock.Frame;
        if (frame == _lastFrame)
            return;
        _lastFrame = frame;
        if (!IsUsable)
        {
            OnRefused();
            return;
        }
        OnClicked();
        Clicked?.Invoke();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        _appeared = Application.Current.Clock.RealTime;
    }

    /// <summary>Called when the player clicks the button while it can't be used.</summary>
    protected virtual void OnRefused()
    {
    }

    protected virtual void OnClicked()
    {
    }
}
