using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>
/// Escape steps back: it closes the popup on top, leads home from elsewhere, and at home it asks whether the player wants to leave. Other
/// keys answer the popup.
/// </summary>
public abstract class BackButtonHandlerViewBase : Component
{
    private GameQuitter? _gameQuitter;

    public void Initialize(GameQuitter gameQuitter)
    {
        _gameQuitter = gameQuitter;
        Listen(OpenQuitGamePopup, on => gameQuitter.RequestQuitGameEvent += on, on => gameQuitter.RequestQuitGameEvent -= on);

        // The player may have asked while there was no scene to answer.
        if (gameQuitter.HasQuitGameRequest)
            OpenQuitGamePopup();
    }

    protected abstract IBackButtonReceiver? GetTopReceiver();

    protected abstract void Open(GenericPopupRequest request);

    /// <summary>Ends what changes the whole picture, such as hidden buildings or a journey.</summary>
    protected virtual bool TryLeaveMode() => false;

    protected override void OnEnabled() => Application.Current.Events.KeyPressed += OnKeyPressed;

    protected override void OnDisabled() => Application.Current.Events.KeyPressed -= OnKeyPressed;

    private void OnKeyPressed(InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, IsRepeat: false })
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
