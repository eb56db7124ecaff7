namespace Harborside.Engine;

/// <summary>A control that the player can click, or press with Enter or the space bar while it has the focus.</summary>
public class Button : Control, IPointerClick, IKeyHandler
{
    private const double SecondsToNotice = 0.5;

    private long _lastFrame = -1;
    private double _appearedAt = double.NegativeInfinity;

    public event Action? Clicked;

    public override bool HasUse => Clicked != null;

    /// <summary>
    /// Whether the button spends something valuable. It ignores clicks just after it has appeared, and shortly after another click at the
    /// same position.
    /// </summary>
    public bool IsCostly
    {
        get;
        set
        {
            if (value && !field)
                _appearedAt = Application.Current.Clock.RealTime;
            field = value;
        }
    }

    /// <summary>
    /// Whether presses are ignored: a costly button may have appeared only just now, where another one was, or be excluded by
    /// <see cref="EventSystem.CostlyButtonFilter"/>.
    /// </summary>
    private bool IgnoresPress => IsCostly
        && (Application.Current.Clock.RealTime - _appearedAt < SecondsToNotice
            || Application.Current.Events.CostlyButtonFilter?.Invoke(this) == false);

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
        if (!IgnoresPress && Application.Current.Events.DoubleClickFilter.Accepts(Object, input.Key, default))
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

    /// <summary>
    /// Makes the second half of a double click not count. Call it when a click has changed what the button does, for example if it now buys
    /// the next building of a row.
    /// </summary>
    public void IgnoreDoubleClick() => Application.Current.Events.DoubleClickFilter.Forget(Object);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        _appearedAt = Application.Current.Clock.RealTime;
    }

    /// <summary>Called when the player clicks the button while it can't be used.</summary>
    protected virtual void OnRefused()
    {
    }

    protected virtual void OnClicked()
    {
    }
}
