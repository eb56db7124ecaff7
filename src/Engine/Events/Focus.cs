namespace Harborside.Engine;

/// <summary>The keyboard focus: the control that receives key events.</summary>
public sealed class Focus(EventSystem events)
{
    private readonly List<Control> _controls = [];
    private SceneObject? _keyTarget;

    public Control? Control
    {
        get;
        set
        {
            _keyTarget = value?.Object;
            if (field == value)
                return;
            var former = field;
            field = value;
            if (former.Exists())
                former.TellFocusChanged();
            value?.TellFocusChanged();
        }
    }

    /// <summary>Whether the focused control is highlighted: from the first Tab key to the next press of a pointer.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Moves the focus to the next usable control, or back if <paramref name="step"/> is -1. Wraps around at the ends.</summary>
    public void Move(int step)
    {
        _controls.Clear();
        foreach (var canvas in Application.Current.Canvases.All)
        {
            if (canvas is { IsLive: true, Object.Scene.ReceivesInput: true })
                _controls.AddRange(canvas.Object.GetInChildren<Control>().Where(IsReachable));
        }
        if (_controls.Count == 0)
            return;
        IsVisible = true;
        var current = Control == null ? -1 : _controls.IndexOf(Control);
        var next = current < 0 && step < 0 ? _controls.Count - 1 : (current + step + _controls.Count) % _controls.Count;
        Control = _controls[next];
    }

    internal void OnPressed(SceneObject? target)
    {
        IsVisible = false;
        Control = target?.GetInParents<Control>() is { TakesFocus: true } control ? control : null;
    }

    /// <summary>Sends a key event to an object and its parents, as if it had the focus. Returns whether one of them used it.</summary>
    public bool Hand(in InputEvent input, SceneObject? target)
    {
        // If an object can be clicked, its parents count as clickable too, even where their own centre is covered.
        var canClick = false;
        for (var node = target; node != null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is IKeyHandler { } keys && component.IsLive && (canClick |= events.CanClick(node)) && keys.OnKey(input))
                    return true;
            }
        }
        return false;
    }

    // A list disables the control of a row that is scrolled out of sight. Key events then go to the nearest parent that is still active.
    internal void OnControlDisabled(Control control)
    {
        if (Control != control)
            return;
        Control = null;
        _keyTarget = control.Object;
        while (_keyTarget is { IsActiveInScene: false })
            _keyTarget = _keyTarget.Parent;
    }

    internal bool Handle(in InputEvent input)
    {
        if (Hand(input, _keyTarget))
            return true;
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Tab })
            return false;
        Move(input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        return true;
    }

    private bool IsReachable(Control control) =>
        control is { IsLive: true, TakesFocus: true, IsUsable: true, HasUse: true } && events.CanClick(control.Object);
}
