namespace Harborside.Game.UI;

/// <summary>Implemented by components that must be updated when the player changes the language.</summary>
public interface ICultureListener
{
    void OnCultureChanged();
}
