namespace Harborside.Engine;

/// <summary>Can be clicked, or pressed with Enter or the space bar while it has the focus.</summary>
public class Button : Control, IPointerClick, IKeys
{
    private long _lastFrame = -1;

    public event Action? Clicked;

    public override bool HasUse => Clicked != null;

    /// <summary>Whether nobody may press it by accident: a click soon after another one in the same place doesn't count.</summary>
    public bool IsCostly { get; set; }

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left)
            Click();
    }

    bool IKeys.OnKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Enter or Key.KeypadEnter or Key.Space, IsRepeat: false }
            || input.Modifiers.HasFlag(KeyModifiers.Alt))
            return false;
        Click();
        return true;
    }

    /// <summary>Clicks it as the player would; a second click in one frame doesn't count.</summary>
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

    /// <summary>Somebody clicked it who may not.</summary>
    protected virtual void OnRefused()
    {
    }

    protected virtual void OnClicked()
    {
    }
}
