using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Sends input events to the object in front under the pointer, and keys to the focused control. The interface is in front of the world.
/// <para>
/// Handles at most one click or key press per frame and leaves the rest in the queue. So a second click can't reach a button behind the
/// popup that the first has opened. Keys only reach controls that pass <see cref="CanClick"/>.
/// </para>
/// </summary>
public sealed partial class EventSystem
{
    // The player's system may allow more for the mouse.
    private const double DoubleClickSeconds = 0.5;

    private readonly List<Pointer> _pointers = [new Pointer(InputEvent.Mouse)];
    private InputEvent _lastPress;
    private SceneObject? _lastClickable;

    public EventSystem() => Focus = new Focus(this);

    /// <summary>
    /// Raised each frame after all pointers are up to date, even if none moved. Multi-touch gestures are recognized here.
    /// </summary>
    public event Action? Handled;

    /// <summary>
    /// Raised for each key event that neither the focused control nor its parents have used, except Tab, which moves the focus.
    /// </summary>
    public event Action<InputEvent>? KeyPressed;

    /// <summary>The mouse and the fingers that are down.</summary>
    public IReadOnlyList<Pointer> Pointers => _pointers;

    /// <summary>When the player last pressed a pointer or a key or turned the wheel, in seconds of <see cref="Clock.RealTime"/>.</summary>
    public double LastUse { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether the player is using a finger on the screen, instead of a mouse, a pen or keys.</summary>
    public bool IsTouched => _lastPress.Pointer != InputEvent.Mouse;

    /// <summary>Whether lists move against the wheel that the player is turning. The map doesn't: it zooms in when the wheel turns away.</summary>
    public bool IsWheelNatural => _lastPress.IsNatural;

    /// <summary>
    /// Whether the last press, of a pointer or a key, was the second half of a double click. It only clicks what the first half has pressed:
    /// if something else is there now, nothing happens.
    /// </summary>
    public bool IsSecondHalf { get; private set; }

    /// <summary>Pixels that a pressed pointer must move to begin a drag.</summary>
    public float DragThreshold { get; set; } = 8;

    public Focus Focus { get; }

    internal HitTester HitTester { get; } = new();

    /// <summary>Adds all objects under a point of the screen to the list, from front to back.</summary>
    public void FindHits(Vector2 position, List<Hit> hits) => HitTester.Find(position, hits, onlyFirst: false);

    /// <summary>Whether a click on the centre of an interface object would now hit it or one of its children.</summary>
    public bool CanClick(SceneObject target)
    {
        if (target.GetInParents<Canvas>()?.Camera is not { } camera)
            return false;
        var rect = target.Rect;
        var hit = HitTester.FindFirst(camera.WorldToScreen(new Vector3(rect.ToWorld(rect.Rect.Centre), rect.WorldDepth))).Object;
        return target.Contains(hit);
    }

    /// <summary>Handles the queued events up to and including the first click or key press, and returns how many it has handled.</summary>
    internal int Handle(ReadOnlySpan<InputEvent> events)
    {
        var (count, canContinue) = (0, true);
        for (; canContinue && count < events.Length; count++)
            canContinue = Handle(events[count]);
        for (var index = 0; index < _pointers.Count; index++)
            Update(_pointers[index]);
        _pointers.RemoveAll(static pointer => pointer is { IsDown: false, Id: not InputEvent.Mouse });
        Handled?.Invoke();
        return count;
    }

    // Returns false after a click or key press. It may have changed the screen, so the next event has to wait for the next frame.
    private bool Handle(in InputEvent input)
    {
        if (input is { Kind: InputKind.PointerDown or InputKind.Wheel or InputKind.KeyDown, IsRepeat: false })
        {
            // Held keys and the wheel say nothing about a click that has begun.
            if (input.Kind is not InputKind.Wheel)
                IsSecondHalf = !IsSecondHalf && IsDoubleClick(input);
            (_lastPress, LastUse) = (input, Application.Current.Clock.RealTime);
        }
        switch (input.Kind)
        {
            case InputKind.PointerDown:
                Press(Move(input), input.Button);
                return true;
            case InputKind.PointerMove:
                Move(input);
                return true;
            case InputKind.PointerUp or InputKind.PointerCancel:
                return !Release(Move(input), input.Button, isCancelled: input.Kind is InputKind.PointerCancel);
            case InputKind.Wheel:
                Tell<IWheel>(input, static (role, source, notches) => role.OnWheel(source, notches));
                return true;
            case InputKind.Pinch:
                Tell<ITouchpadPinch>(input, static (role, source, scale) => role.OnTouchpadPinch(source, scale));
                return true;
            default:
                HandleKey(input);
                return input is not { Kind: InputKind.KeyDown, IsRepeat: false };
        }
    }

    // The last frame doesn't count: while a slow one handles the first half, the second half has to wait.
    private bool IsDoubleClick(in InputEvent press) =>
        (press.Amount > 1 || Application.Current.Clock.RealTime - Application.Current.Clock.RealDelta - LastUse < DoubleClickSeconds)
        && (press.Button, press.Key) == (_lastPress.Button, _lastPress.Key) && Vector2.Distance(press.Position, _lastPress.Position) < DragThreshold;

    private void HandleKey(InputEvent key) => Application.Guard(() =>
    {
        if (!Focus.Handle(key))
            KeyPressed?.Invoke(key);
    });

    private void Tell<T>(in InputEvent input, Action<T, Pointer, float> tell)
        where T : class, IPointerHandler
    {
        var pointer = Move(input);
        UpdateHover(pointer);
        PointerDispatch.Tell(pointer.Current.Object, pointer, input.Amount, tell);
    }

    private Pointer Move(in InputEvent input)
    {
        var pointer = GetPointer(input.Pointer);
        if (pointer == null)
            _pointers.Add(pointer = new Pointer(input.Pointer) { Position = input.Position });
        pointer.Delta += input.Position - pointer.Position;
        pointer.Position = input.Position;
        return pointer;
    }

    private Pointer? GetPointer(int id)
    {
        foreach (var pointer in _pointers)
        {
            if (pointer.Id == id)
                return pointer;
        }
        return null;
    }

    private void UpdateHover(Pointer pointer)
    {
        pointer.Current = HitTester.FindFirst(pointer.Position);
        PointerDispatch.Enter(pointer, pointer.Current.Object);
    }
}
