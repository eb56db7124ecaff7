namespace Harborside.Game.Tutorial;

/// <summary>One run of a dialog.</summary>
/// <param name="onDialogFinished">Also called when the player skips the rest.</param>
/// <param name="onDialogQuit">Called instead when he leaves.</param>
public sealed class Dialog(
    DialogType dialogType, DialogSettingsAsset settings, Action? onDialogFinished, bool canSkipDialog, Action? onDialogQuit, bool canQuitDialog)
{
    private int _line;

    /// <summary>It has ended, in whatever way.</summary>
    public event Action<Dialog>? DialogFinishedEvent;

    public DialogType DialogType => dialogType;

    public DialogSettingsAsset Settings => settings;

    public bool CanSkipDialog => canSkipDialog;

    public bool CanQuitDialog => canQuitDialog;

    /// <summary>None when all is said.</summary>
    public DialogLineSettingsAsset? CurrentDialogLine => _line < settings.DialogLines.Count ? settings.DialogLines[_line] : null;

    public void TryNextDialogLine()
    {
        _line++;
        if (CurrentDialogLine == null)
            End(onDialogFinished);
    }

    public void SkipDialog() => End(onDialogFinished);

    public void QuitDialog() => End(onDialogQuit);

    private void End(Action? callback)
    {
        _line = settings.DialogLines.Count;
        callback?.Invoke();
        DialogFinishedEvent?.Invoke(this);
    }
}
