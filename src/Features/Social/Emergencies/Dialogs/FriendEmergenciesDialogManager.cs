using Harborside.Game.Popups;

namespace Harborside.Game.Social;

/// <summary>Shows the dialogs before and after an emergency. No other popups appear in between.</summary>
public sealed class FriendEmergenciesDialogManager(PopupManager popupManager)
{
    private PopupSequence? _popupSequence;
    private PopupRequest? _dialog;

    public event Action<FriendEmergenciesIntroPopupRequest>? FriendEmergenciesIntroDialogRequestedEvent;

    public event Action<FriendEmergenciesOutroDialogRequest>? FriendEmergenciesOutroDialogRequestedEvent;

    public void ShowIntroDialog(FriendEmergenciesIntroPopupRequest request)
    {
        _popupSequence = new PopupSequence(mayDisposeWhenEmpty: false);
        _popupSequence.AddRequest(_dialog = request);
        FriendEmergenciesIntroDialogRequestedEvent?.Invoke(request);
        popupManager.RequestSequence(_popupSequence);
    }

    public void ShowOutroDialog(FriendEmergenciesOutroDialogRequest request)
    {
        FriendEmergenciesOutroDialogRequestedEvent?.Invoke(request);
        _popupSequence?.AddRequest(_dialog = request);
    }

    /// <summary>Lets other popups appear again.</summary>
    public void AllowPopups() => _popupSequence?.SetDisposable();

    /// <summary>Closes the open dialog.</summary>
    public void CloseDialog()
    {
        if (_dialog != null)
            popupManager.RemovePopupRequest(_dialog, instant: true);
    }
}
