using Harborside.Game.Core;

namespace Harborside.Game.CityLife;

/// <summary>
/// The background of a whole island. Offers presses, clicks and drags on it, or on objects of the island that don't handle them, to the
/// registered handlers in turn. Passes gestures on to the camera.
/// </summary>
public sealed class IslandInput : CameraInput, IPointerClick, IPointerUp, IDrag, IInputHandler
{
    private static readonly DebugUtility Debug = new(nameof(IslandInput));

    private readonly List<IIslandPointerHandler> _pointerHandlers = [];
    private readonly Raycaster _raycaster;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly IslandInputLayerMask _islandInputLayerMask;
    private bool _blockPointerHandlers;

    public IslandInput(Raycaster raycaster, InputDisableRequestHandler inputDisableRequestHandler, IslandInputLayerMask islandInputLayerMask)
    {
        _raycaster = raycaster;
        _inputDisableRequestHandler = inputDisableRequestHandler;
        _islandInputLayerMask = islandInputLayerMask;
        Listen(OnLayerMaskChanged, on => islandInputLayerMask.LayerMaskChangedEvent += on, on => islandInputLayerMask.LayerMaskChangedEvent -= on);
        inputDisableRequestHandler.RegisterInputHandler(this);
        OnLayerMaskChanged();
    }

    public InputHandlerFlags Flags => InputHandlerFlags.IslandInput;

    public void RegisterPointerHandler(IIslandPointerHandler pointerHandler)
    {
        if (_pointerHandlers.Contains(pointerHandler))
        {
            Debug.LogError("`IIslandPointerHandler` is already registered");
            return;
        }
        _pointerHandlers.Add(pointerHandler);
        _pointerHandlers.OrderByDescendingNonAlloc(static handler => handler.Priority);
    }

    public void UnregisterPointerHandler(IIslandPointerHandler pointerHandler) => _pointerHandlers.Remove(pointerHandler);

    public void EnableInput()
    {
        _blockPointerHandlers = false;
        _islandInputLayerMask.EnableLayer(QVBGameConstants.GridObjectsLayer);
    }

    public void DisableInput()
    {
        if (!_blockPointerHandlers)
            EndPresses();
        _blockPointerHandlers = true;
        _islandInputLayerMask.DisableLayer(QVBGameConstants.GridObjectsLayer);
    }

    // All objects of an island are clicked through this one, so the rule for double clicks can't tell them apart. The first half may have
    // opened a building; the second half must not click what is there now.
    public void OnPointerClick(Pointer pointer) => CallHandlers(pointer, static (handler, source) =>
        (handler.TakesDoubleClicks || !Application.Current.Events.IsSecondHalf) && handler.HandlePointerClick(source));

    // Any press stops the camera, even if a handler has used it.
    public override void OnPointerDown(Pointer pointer)
    {
        CallHandlers(pointer, static (handler, source) => handler.HandlePointerDown(source));

        // Two fingers on the map zoom. They may rest first, which must neither lift a building nor draw a road.
        if (Application.Current.Events.Pointers.Count(other => other.IsDown && other.Dragged == Object) > 1)
            EndPresses();
        base.OnPointerDown(pointer);
    }

    public void OnPointerUp(Pointer pointer) => CallHandlers(pointer, static (handler, source) => handler.HandlePointerUp(source));

    public void OnDrag(Pointer pointer) => CallHandlers(pointer, static (handler, source) => handler.HandleDrag(source));

    protected override void OnDestroyed() => _inputDisableRequestHandler.UnregisterInputHandler(this);

    // Tells the handlers that all presses have ended. Otherwise, a pressed building would wait for the long press and then be lifted.
    private void EndPresses()
    {
        foreach (var pointer in Application.Current.Events.Pointers)
        {
            if (pointer.IsDown)
                OnPointerUp(pointer);
        }
    }

    private void OnLayerMaskChanged()
    {
        _raycaster.HiddenLayers.Clear();
        _raycaster.HiddenLayers.UnionWith(_islandInputLayerMask.DisabledLayers);
    }

    private void CallHandlers(Pointer pointer, Func<IIslandPointerHandler, Pointer, bool> handle)
    {
        for (var index = 0; index < _pointerHandlers.Count; index++)
        {
            var handler = _pointerHandlers[index];
            if ((!_blockPointerHandlers || handler.AllowWhileBlocked) && handle(handler, pointer))
                return;
        }
    }
}
