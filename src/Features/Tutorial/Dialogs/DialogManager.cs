using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>Queues dialogs between characters, and starts the next one when no other dialog, popup or tutorial is shown.</summary>
public sealed class DialogManager(StorageDictionary storage, Game game) : IGameFeature<DialogManager>
{
    private readonly List<Dialog> _dialogQueue = [];

    /// <summary>Raised when a dialog becomes active, and when none is active any more.</summary>
    public event Action? DialogChangedEvent;

    public static string StorageKey => "DialogManager";

    public Dialog? ActiveDialog { get; private set; }

    public bool HasActiveDialog => ActiveDialog != null;

    public bool CanStartDialog =>
        !HasActiveDialog && _dialogQueue.Count > 0 && !game.PopupManager.IsShowingPopup && !game.TutorialIntermediary.HasActiveTutorial;

    public static DialogManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        game.PopupManager.PopupClosedEvent += (_, _) => TryStartSoon();
        game.TutorialIntermediary.TutorialStoppedEvent += _ => TryStartSoon();
        game.TutorialIntermediary.TutorialFinishedEvent += _ => TryStartSoon();
    }

    /// <summary>Adds a dialog to the queue.</summary>
    public void StartDialog(
        DialogType type, Action? onDialogFinished = null, bool canSkipDialog = true, Action? onDialogQuit = null, bool canQuitDialog = false)
    {
        if (DialogSettingsAssetCollection.GetAsset(type) is not { } settings)
        {
            Log.Error($"[{typeof(DialogManager).FullName}] Could not find dialog settings for {type}");
            return;
        }
        StartDialog(new Dialog(type, settings, onDialogFinished, canSkipDialog, onDialogQuit, canQuitDialog));
    }

    public StorageDictionary Serialize() => storage;

    internal void StartDialog(Dialog dialog)
    {
        if (!dialog.Settings.IsValid)
            return;
        dialog.DialogFinishedEvent += OnDialogFinished;
        _dialogQueue.Add(dialog);
        TryStart(ActiveDialog);
    }

    /// <param name="previous">The dialog that is shown.</param>
    private void TryStart(Dialog? previous)
    {
        if (CanStartDialog)
            ActiveDialog = _dialogQueue[0];
        if (ActiveDialog != previous)
            DialogChangedEvent?.Invoke();
    }

    // Waits for the next frame, because another popup or tutorial may follow at once.
    private void TryStartSoon()
    {
        if (_dialogQueue.Count > 0)
            game.GameRoutineRunner.BeginRoutine(StartInNextFrame());
    }

    private IEnumerator StartInNextFrame()
    {
        yield return null;
        TryStart(ActiveDialog);
    }

    private void OnDialogFinished(Dialog dialog)
    {
        var previous = ActiveDialog;
        _dialogQueue.Remove(dialog);
        if (ActiveDialog == dialog)
            ActiveDialog = null;
        TryStart(previous);
    }
}
