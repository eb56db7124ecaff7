using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>Saves the game at a fixed interval of real time, and when somebody can't wait. Pausing and quitting are saved by the model itself.</summary>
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
            _saving = StartRoutine(SaveAgainAndAgain(_storageController));
    }

    private IEnumerator SaveAgainAndAgain(StorageController storageController)
    {
        while (true)
        {
            var usualTime = new WaitRealSeconds(SaveIntervalSeconds);
            yield return new WaitUntil(() => storageController.IsSaveWanted || !usualTime.KeepWaiting);
            yield return storageController.SaveInBackground();
        }
    }
}
