namespace Harborside.Game.Core;

/// <summary>The player's wish to leave, until it is confirmed or taken back. It outlives scene changes: the next scene asks again.</summary>
public sealed class GameQuitter
{
    public event Action? RequestQuitGameEvent;

    public bool HasQuitGameRequest { get; private set; }

    public void RequestQuitGame()
    {
        if (HasQuitGameRequest)
            return;
        HasQuitGameRequest = true;
        RequestQuitGameEvent?.Invoke();
    }

    public void Accept()
    {
        HasQuitGameRequest = false;
        Application.Current.Quit();
    }

    public void Deny() => HasQuitGameRequest = false;
}
