namespace Harborside.Game.CityLife;

/// <summary>A receiver of input that can be disabled. Repeated calls of the same method must do no harm.</summary>
public interface IInputHandler
{
    InputHandlerFlags Flags { get; }

    void EnableInput();

    void DisableInput();
}
