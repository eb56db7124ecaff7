using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>
/// Saves the game at regular intervals of real time, and earlier if <see cref="StorageController.IsSaveRequested"/> is set. When the game
/// pauses or quits, <see cref="Model"/> saves it.
/// </summary>
public sealed class AutoSaver : Component
{
    private StorageController? _storageController;
    private Routine? _saving;

    public float SaveIntervalSeconds { get; init; } = 60;

    public void Initialize(StorageController storageController)
    {
        _storageController = storageController;
        Restart();
    }

    protected override void OnPaused(bool isPaused)
    {
        if (!isPaused)
            Restart();
    }

    private void Restart()
    {
        _saving?.Stop();
        if (_storageController != null)
            _saving = StartRoutine(SaveRepeatedly(_storageController));
    }

    private IEnumerator SaveRepeatedly(StorageController storageController)
    {
        while (true)
        {
            var interval = new WaitRealSeconds(SaveIntervalSeconds);
            yield return new WaitUntil(() => storageController.IsSaveRequested || !interval.KeepWaiting);
            yield return storageController.SaveInBackground();
        }
    }
}
