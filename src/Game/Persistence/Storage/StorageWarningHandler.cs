namespace Harborside.Game.Persistence;

/// <summary>What the player reads when the game can't be saved, as keys of texts.</summary>
public sealed record StorageWarningRequest(string TitleKey, string BodyKey);

/// <summary>Tells the player once in each game session that saving fails.</summary>
public sealed class StorageWarningHandler
{
    private readonly StorageController _storageController;
    private readonly Action<StorageWarningRequest> _showPopup;
    private bool _hasShownPopup;

    /// <summary>A failure from before this session is told at once.</summary>
    public StorageWarningHandler(StorageController storageController, Action<StorageWarningRequest> showPopup)
    {
        _storageController = storageController;
        _showPopup = showPopup;
        storageController.SaveFailedEvent += TryShowStorageWarningPopup;
        TryShowStorageWarningPopup();
    }

    public void Release() => _storageController.SaveFailedEvent -= TryShowStorageWarningPopup;

    private void TryShowStorageWarningPopup()
    {
        var warning = _storageController.StorageWarning;
        if (_hasShownPopup || warning == StorageWarning.None)
            return;
        _hasShownPopup = true;
        _showPopup(warning == StorageWarning.DiskFull
            ? new StorageWarningRequest("disk_full_title", "storage.disk_full_warning")
            : new StorageWarningRequest("disk_warning_title", "storage.cannot_save_warning"));
    }
}
