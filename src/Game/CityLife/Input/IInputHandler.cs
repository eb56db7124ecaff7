namespace Harborside.Game.CityLife;

/// <summary>Somebody who listens to the player and can be told not to. Being told the same again must do no harm.</summary>
public interface IInputHandler
{
    InputHandlerFlags Flags { get; }

    void EnableInput();

    void DisableInput();
}
