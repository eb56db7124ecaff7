using System.Numerics;

namespace Harborside.Engine;

/// <summary>Which control the keyboard speaks to.</summary>
public sealed class Focus
{
    private readonly List<Control> _controls = [];

    public event Action? Changed;

    public Control? Control
    {
        get => field is { IsLive: true } ? field : null;
        set
        {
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

    internal bool Handle(in InputEvent input)
    {
        for (var node = Control?.Object; node != null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is IKeys { } keys && component.IsLive && keys.OnKey(input))
                    return true;
            }
        }
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Tab })
            return false;
        Move(input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        return true;
    }

    // A control behind a popup's backdrop can't be pressed, so keys don't reach it either.
    private static bool IsReachable(Control control)
    {
        if (control is not { IsLive: true, TakesFocus: true, IsUsable: true, HasUse: true })
            return false;
        var rect = control.Object.Rect;
        var canvas = control.Object.GetInParents<Canvas>();
        if (canvas?.Camera is not { } camera)
            return false;
        var hit = Application.Current.Events.Raycasters.FindFirst(camera.WorldToScreen(new Vector3(rect.ToWorld(rect.Rect.Centre), rect.WorldDepth)));
        return hit.Object?.GetInParents<Control>() == control;
    }
}
