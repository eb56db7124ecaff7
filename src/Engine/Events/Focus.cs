using System.Numerics;

namespace Harborside.Engine;

/// <summary>Which control the keyboard speaks to.</summary>
public sealed class Focus(EventSystem events)
{
    private readonly List<Control> _controls = [];
    private SceneObject? _place;

    public event Action? Changed;

    public Control? Control
    {
        get;
        set
        {
            _place = value?.Object;
            if (field == value)
                return;
            var former = field;
            field = value;
            if (former.Exists())
                former.TellFocusChanged();
            value?.TellFocusChanged();
            Changed?.Invoke();
        }
    }

    /// <summary>Whether the focus shows: only after a key was pressed.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Moves on to the next control that can be used, in reading order.</summary>
    public void Move(int step)
    {
        _controls.Clear();
        foreach (var canvas in Application.Current.Canvases.All)
        {
            if (canvas is { IsLive: true, Object.Scene.TakesInput: true })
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

    /// <summary>Hands a key to somebody, and to those around him, as if he had the focus. Returns whether anybody has used it.</summary>
    public bool Hand(in InputEvent input, SceneObject? place)
    {
        // Where a part can be clicked, so can the whole.
        var canClick = false;
        for (var node = place; node != null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is IKeys { } keys && component.IsLive && (canClick |= events.CanClick(node)) && keys.OnKey(input))
                    return true;
            }
        }
        return false;
    }

    // Lists use what is out of sight for something else. They themselves still hear keys.
    internal void OnAsleep(Control control)
    {
        if (Control != control)
            return;
        Control = null;
        _place = control.Object;
        while (_place is { IsActiveInScene: false })
            _place = _place.Parent;
    }

    internal bool Handle(in InputEvent input)
    {
        if (Hand(input, _place))
            return true;
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Tab })
            return false;
        Move(input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        return true;
    }

    private bool IsReachable(Control control) =>
        control is { IsLive: true, TakesFocus: true, IsUsable: true, HasUse: true } && events.CanClick(control.Object);
}
