namespace Harborside.Game.CityLife;

/// <summary>Enables and disables all input handlers, depending on the requests that are registered at the moment.</summary>
public sealed class InputDisableRequestHandler : Component
{
    private readonly List<IInputHandler> _inputHandlers = [];
    private readonly HashSet<InputDisableRequest> _requests = [];
    private InputHandlerFlags _currentFlags;

    public void RegisterInputHandler(IInputHandler handler)
    {
        _inputHandlers.Add(handler);
        if (IsCovered(handler))
            handler.DisableInput();
    }

    public void UnregisterInputHandler(IInputHandler handler)
    {
        _inputHandlers.Remove(handler);
        handler.EnableInput();
    }

    public void RequestDisableInput(InputDisableRequest request)
    {
        if (_requests.Add(request))
            UpdateHandlers();
    }

    public void RequestEnableInput(InputDisableRequest request)
    {
        if (_requests.Remove(request))
            UpdateHandlers();
    }

    public void ToggleInput(InputDisableRequest request, bool requestDisableInput)
    {
        if (requestDisableInput)
            RequestDisableInput(request);
        else
            RequestEnableInput(request);
    }

    private bool IsCovered(IInputHandler handler) => _currentFlags.Contains(handler.Flags);

    private void UpdateHandlers()
    {
        _currentFlags = _requests.Aggregate(InputHandlerFlags.None, (flags, request) => flags | request.Flags);
        foreach (var handler in _inputHandlers.ToArray())
        {
            if (IsCovered(handler))
                handler.DisableInput();
            else
                handler.EnableInput();
        }
    }
}
