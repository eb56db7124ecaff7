using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>
/// Handles the keys. Escape goes one step back: it closes the top popup, returns to the player's own town, or asks whether the player wants
/// to quit. Other keys go to the top popup.
/// </summary>
public abstract class BackButtonHandlerViewBase : Component
{
    private GameQuitter? _gameQuitter;

    public void Initialize(GameQuitter gameQuitter)
    {
        _gameQuitter = gameQuitter;
        Listen(OpenQuitGamePopup, on => gameQuitter.RequestQuitGameEvent += on, on => gameQuitter.RequestQuitGameEvent -= on);

        // The player may have asked to quit before this scene existed.
        if (gameQuitter.HasQuitGameRequest)
            OpenQuitGamePopup();
    }

    protected abstract IBackButtonReceiver? GetTopReceiver();

    protected abstract void Open(GenericPopupRequest request);

    /// <summary>
    /// Ends a mode that changes the whole view, such as hidden buildings or a visit. Returns false if there is nothing to end.
    /// </summary>
    protected virtual bool TryLeaveMode() => false;

    protected override void OnEnabled() => Application.Current.Events.KeyPressed += OnKeyPressed;

    protected override void OnDisabled() => Application.Current.Events.KeyPressed -= OnKeyPressed;

    private void OnKeyPressed(InputEvent input)
    {
        // The spinner covers the whole screen.
        if (SpinnerManager.IsShowing || input is not { Kind: InputKind.KeyDown, IsRepeat: false })
            return;
        var receiver = GetTopReceiver();
        if (input.Key != Key.Escape)
            (receiver as BasePopup)?.OnKey(input);
        else if (receiver != null)
            receiver.OnBackButtonPressed();
        else if (_gameQuitter is { HasQuitGameRequest: true })
            OpenQuitGamePopup();
        else if (!TryLeaveMode())
            _gameQuitter?.RequestQuitGame();
    }

    private void OpenQuitGamePopup() => Open(_gameQuitter!.GetPopupRequest());
}
