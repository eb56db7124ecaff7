using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// A request to quit the game, which the player has to confirm. It is kept during a change of scenes, so that the next scene asks again.
/// </summary>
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

    public GenericPopupRequest GetPopupRequest() => new GenericPopupRequest("quit_game_confirm")
        .SetTexts(Localization.Key("confirm_exit.title"), Localization.Key("confirm_exit.body"))
        .SetDismissable(PopupDismissableType.All, Deny)
        .SetLeftOkButton(Accept)
        .SetRightCancelButton(Deny);

    /// <summary>Called when the player cancels or closes the popup.</summary>
    public void Deny() => HasQuitGameRequest = false;

    private void Accept()
    {
        HasQuitGameRequest = false;
        Application.Current.Quit();
    }
}
