namespace Harborside.Game.CityLife;

/// <summary>Something that can be kept from the player's fingers. It may be told the same again and again.</summary>
public interface IInputHandler
{
    /// <summary>It is switched off when all of these are.</summary>
    InputHandlerFlags Flags { get; }

    void EnableInput();

    void DisableInput();
}

/// <summary>Switches cameras, islands, the HUD and the like off while somebody asks for it.</summary>
public sealed class InputDisableRequestHandler : Component
{
    private readonly List<IInputHandler> _inputHandlers = [];
    private readonly HashSet<InputDisableRequest> _requests = [];
    private InputHandlerFlags _currentFlags;

    public void RegisterInputHandler(IInputHandler inputHandler)
    {
        _inputHandlers.Add(inputHandler);
        if (IsDisabled(inputHandler))
            inputHandler.DisableInput();
    }

    /// <summary>Whoever leaves can be used again, whatever is asked for.</summary>
    public void UnregisterInputHandler(IInputHandler inputHandler)
    {
        _inputHandlers.Remove(inputHandler);
        inputHandler.EnableInput();
    }

    public void ToggleInput(InputDisableRequest request, bool requestDisableInput)
    {
        if (requestDisableInput)
            RequestDisableInput(request);
        else
            RequestEnableInput(request);
    }

    public void RequestDisableInput(InputDisableRequest request)
    {
        if (_requests.Add(request))
            Update();
    }

    /// <summary>Withdraws the request.</summary>
    public void RequestEnableInput(InputDisableRequest request)
    {
        if (_requests.Remove(request))
            Update();
    }

    private bool IsDisabled(IInputHandler inputHandler) => _currentFlags.Contains(inputHandler.Flags);

    private void Update()
    {
        _currentFlags = _requests.Aggregate(InputHandlerFlags.None, (all, request) => all | request.Flags);
        foreach (var inputHandler in _inputHandlers.ToArray())
        {
            if (IsDisabled(inputHandler))
                inputHandler.DisableInput();
            else
                inputHandler.EnableInput();
        }
    }
}
