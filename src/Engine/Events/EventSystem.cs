using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Turns what the player does into events for the objects that are hit: interface before world, front before back. One press is
/// followed from down to up, whatever happens to the objects meanwhile.
/// <para>
/// Clicks and keys reach only what can be clicked at the moment when they are carried out. So each has a frame of its own, however many came at
/// once, and finds what the last one has brought; a release is judged by what is under it then, and a key by <see cref="CanClick"/>.
/// </para>
/// </summary>
public sealed partial class EventSystem
{
    private readonly List<Pointer> _pointers = [new Pointer(InputEvent.Mouse)];
    private readonly Arrivals _arrivals;

    public EventSystem() => (_arrivals, Focus, LastPointer) = (new Arrivals(Raycasters), new Focus(this), _pointers[0]);

    /// <summary>Raised each frame when all pointers have been handled, also when none moved: gestures of several fingers are found here.</summary>
    public event Action? Handled;

    /// <summary>A key that nobody with the focus has used.</summary>
    public event Action<InputEvent>? KeyPressed;

    /// <summary>The mouse and the fingers that are down.</summary>
    public IReadOnlyList<Pointer> Pointers => _pointers;

    /// <summary>The mouse, or the finger that has done something since.</summary>
    public Pointer LastPointer { get; private set; }

    /// <summary>When a button or a key was pressed or the wheel turned last, on the clock that never stands still.</summary>
    public double LastUse { get; private set; } = double.NegativeInfinity;

    /// <summary>Pixels that a finger may tremble before it drags.</summary>
    public float DragThreshold { get; set; } = 8;

    public Focus Focus { get; }

    /// <summary>Whether something that the player did is being carried out right now.</summary>
    public bool IsHandling { get; private set; }

    internal DoubleClicks DoubleClicks { get; } = new();

    internal Raycasters Raycasters { get; } = new();

    public Pointer? GetPointer(int id)
    {
        foreach (var pointer in _pointers)
        {
            if (pointer.Id == id)
                return pointer;
        }
        return null;
    }

    /// <summary>Everything under a point of the screen, from front to back.</summary>
    public void FindHits(Vector2 position, List<Hit> hits) => Raycasters.Find(position, hits, onlyFirst: false);

    /// <summary>Whether a click on the middle of something would reach it now, or a part of it.</summary>
    public bool CanClick(SceneObject target)
    {
        if (target.GetInParents<Canvas>()?.Camera is not { } camera)
            return false;
        var rect = target.Rect;
        var hit = Raycasters.FindFirst(camera.WorldToScreen(new Vector3(rect.ToWorld(rect.Rect.Centre), rect.WorldDepth))).Object;
        return PointerDispatch.IsSameOrParent(target, hit);
    }

    /// <summary>Carries out what has come since the last frame, up to the first click or key, and returns how many events that were.</summary>
    internal int Handle(ReadOnlySpan<InputEvent> events)
    {
        DoubleClicks.Watch();
        var (count, mayGoOn) = (0, true);
        for (IsHandling = true; mayGoOn && count < events.Length; count++)
            mayGoOn = Handle(events[count]);
        IsHandling = false;
        for (var index = 0; index < _pointers.Count; index++)
            Follow(_pointers[index]);
        _arrivals.Watch(_pointers[0]);
        _pointers.RemoveAll(static pointer => pointer is { IsDown: false, Id: not InputEvent.Mouse });
        Handled?.Invoke();
        return count;
    }

    // Returns whether the screen still is as it was.
    private bool Handle(in InputEvent input)
    {
        if (input.Kind is InputKind.PointerDown or InputKind.Wheel or InputKind.KeyDown)
            LastUse = Application.Current.Clock.RealTime;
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
                Tell<IWheel>(input, static (role, who, notches) => role.OnWheel(who, notches));
                return true;
            case InputKind.Pinch:
                Tell<ITouchpadPinch>(input, static (role, who, scale) => role.OnTouchpadPinch(who, scale));
                return true;
            default:
                Hear(input);
                return input is not { Kind: InputKind.KeyDown, IsRepeat: false };
        }
    }

    private void Hear(InputEvent key) => Application.Guard(() =>
    {
        if (!Focus.Handle(key))
            KeyPressed?.Invoke(key);
    });

    private void Tell<T>(in InputEvent input, Action<T, Pointer, float> tell)
        where T : class, IPointerRole
    {
        var pointer = Move(input);
        Look(pointer);
        PointerDispatch.Tell(pointer.Current.Object, pointer, input.Amount, tell);
    }

    private Pointer Move(in InputEvent input)
    {
        var pointer = GetPointer(input.Pointer);
        if (pointer == null)
            _pointers.Add(pointer = new Pointer(input.Pointer) { Position = input.Position });
        pointer.Delta += input.Position - pointer.Position;
        pointer.Position = input.Position;
        LastPointer = pointer;
        return pointer;
    }

    private void Look(Pointer pointer)
    {
        pointer.Current = Raycasters.FindFirst(pointer.Position);
        PointerDispatch.Enter(pointer, pointer.Current.Object);
    }
}
