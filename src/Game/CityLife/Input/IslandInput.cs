using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// The surface under a whole island. What fingers do on it, or on anything of the island that doesn't care itself, is offered to the
/// handlers in turn; gestures go to the camera.
/// </summary>
public sealed class IslandInput
    : Component, IPointerClick, IPointerDown, IPointerUp, IDrag, IWheel, ITouchpadPinch, IBeginPinchHandler, IPinchHandler, IEndPinchHandler,
        IInputHandler
{
    /// <summary>How much nearer a notch of the wheel brings the island.</summary>
    private const float ScrollScaleFactor = 0.1f;

    private readonly List<IIslandPointerHandler> _pointerHandlers = [];
    private InputDisableRequestHandler _inputDisableRequestHandler = null!;
    private IslandInputLayerMask _islandInputLayerMask = null!;
    private bool _blockPointerHandlers;

    /// <summary>Also raised when a handler took the press, and while the island is switched off.</summary>
    public event Action<Pointer>? PointerDownEvent;

    public event Action<PinchEventData>? BeginPinchEvent;

    public event Action<PinchEventData>? PinchEvent;

    public event Action<PinchEventData>? EndPinchEvent;

    /// <summary>The player turned the wheel: the point of the screen that stays in place, and how many times larger all should be.</summary>
    public event Action<Vector2, float>? ScrollEvent;

    public required Raycaster IslandRaycaster { get; init; }

    public InputHandlerFlags Flags => InputHandlerFlags.IslandInput;

    public void Initialize(InputDisableRequestHandler inputDisableRequestHandler, IslandInputLayerMask islandInputLayerMask)
    {
        _inputDisableRequestHandler = inputDisableRequestHandler;
        _islandInputLayerMask = islandInputLayerMask;
        _islandInputLayerMask.LayerMaskChangedEvent += OnLayerMaskChanged;
        _inputDisableRequestHandler.RegisterInputHandler(this);
        OnLayerMaskChanged();
    }

    public void RegisterPointerHandler(IIslandPointerHandler pointerHandler)
    {
        if (_pointerHandlers.Contains(pointerHandler))
        {
            Log.Error("[IslandInput] `IIslandPointerHandler` is already registered");
            return;
        }
        _pointerHandlers.Add(pointerHandler);
        _pointerHandlers.Sort(static (a, b) => b.Priority.CompareTo(a.Priority));
    }

    public void UnregisterPointerHandler(IIslandPointerHandler pointerHandler) => _pointerHandlers.Remove(pointerHandler);

    public void EnableInput()
    {
        _blockPointerHandlers = false;
        _islandInputLayerMask.EnableLayer(IslandInputLayerMask.GridObjects);
    }

    public void DisableInput()
    {
        _blockPointerHandlers = true;
        _islandInputLayerMask.DisableLayer(IslandInputLayerMask.GridObjects);
    }

    public void OnPointerClick(Pointer pointer) => Offer(pointer, static (handler, who) => handler.HandlePointerClick(who));

    public void OnPointerDown(Pointer pointer)
    {
        Offer(pointer, static (handler, who) => handler.HandlePointerDown(who));
        PointerDownEvent?.Invoke(pointer);
    }

    public void OnPointerUp(Pointer pointer) => Offer(pointer, static (handler, who) => handler.HandlePointerUp(who));

    public void OnDrag(Pointer pointer) => Offer(pointer, static (handler, who) => handler.HandleDrag(who));

    public void OnWheel(Pointer pointer, float notches) =>
        ScrollEvent?.Invoke(pointer.Position, 1 / (1 - Math.Clamp(ScrollScaleFactor * notches, -0.5f, 0.5f)));

    public void OnTouchpadPinch(Pointer pointer, float scale) => ScrollEvent?.Invoke(pointer.Position, scale);

    public void OnBeginPinch(PinchEventData pinchEvent) => BeginPinchEvent?.Invoke(pinchEvent);

    public void OnPinch(PinchEventData pinchEvent) => PinchEvent?.Invoke(pinchEvent);

    public void OnEndPinch(PinchEventData pinchEvent) => EndPinchEvent?.Invoke(pinchEvent);

    protected override void OnDestroyed()
    {
        _inputDisableRequestHandler.UnregisterInputHandler(this);
        _islandInputLayerMask.LayerMaskChangedEvent -= OnLayerMaskChanged;
    }

    private void OnLayerMaskChanged()
    {
        IslandRaycaster.HiddenLayers.Clear();
        IslandRaycaster.HiddenLayers.UnionWith(_islandInputLayerMask.DisabledLayers);
    }

    private void Offer(Pointer pointer, Func<IIslandPointerHandler, Pointer, bool> handle)
    {
        for (var index = 0; index < _pointerHandlers.Count; index++)
        {
            var handler = _pointerHandlers[index];
            if ((!_blockPointerHandlers || handler.AllowWhileBlocked) && handle(handler, pointer))
                return;
        }
    }
}
