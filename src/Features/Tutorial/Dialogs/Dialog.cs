using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A dialog that is shown or waits in the queue.</summary>
/// <param name="dialogType">The type, under which the settings were found.</param>
/// <param name="settings">The lines and characters.</param>
/// <param name="onDialogFinished">Called after the last line, or when the player skips the rest.</param>
/// <param name="canSkipDialog">Whether there is a button to skip the rest.</param>
/// <param name="onDialogQuit">Called instead when the player quits.</param>
/// <param name="canQuitDialog">Whether there is a button to quit.</param>
public sealed class Dialog(
    DialogType dialogType, DialogSettingsAsset settings, Action? onDialogFinished, bool canSkipDialog, Action? onDialogQuit, bool canQuitDialog)
{
    private int _line;

    /// <summary>Raised when the next line is shown.</summary>
    public event Action<Dialog>? DialogUpdatedEvent;

    /// <summary>Raised when the dialog has ended, was skipped or was quit.</summary>
    public event Action<Dialog>? DialogFinishedEvent;

    public event Action<Dialog>? DialogQuitEvent;

    public DialogType DialogType => dialogType;

    public DialogSettingsAsset Settings => settings;

    /// <summary>The title that is shown before the first line; null if there is none.</summary>
    public ILocalizedString? BannerLocalization { get; } =
        string.IsNullOrEmpty(settings.BannerLocalizedKey) ? null : Localization.Key(settings.BannerLocalizedKey);

    /// <summary>Whether the dialog has ended in any way.</summary>
    public bool IsDialogClosing => CurrentDialogLine == null;

    public bool CanSkipDialog => canSkipDialog;

    public bool CanQuitDialog => canQuitDialog;

    /// <summary>The line that is shown now; null after the last one.</summary>
    public DialogLineSettingsAsset? CurrentDialogLine => _line < settings.DialogLines.Count ? settings.DialogLines[_line] : null;

    public void TryNextDialogLine()
    {
        _line++;
        if (CurrentDialogLine == null)
            End(onDialogFinished);
        else
            DialogUpdatedEvent?.Invoke(this);
    }

    public void SkipDialog() => End(onDialogFinished);

    public void QuitDialog()
    {
        End(onDialogQuit);
        DialogQuitEvent?.Invoke(this);
    }

    private void End(Action? callback)
    {
        _line = settings.DialogLines.Count;
        callback?.Invoke();
        DialogFinishedEvent?.Invoke(this);
    }
}
