using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Shows a popup if saving fails, once in each session, and another one if a damaged save was replaced by an older one.</summary>
public sealed class StorageWarningHandler
{
    private readonly PopupManager _popupManager;
    private readonly StorageController _storageController;
    private bool _hasShownPopup;

    /// <summary>Also shows the popup if saving failed before this session, and still does.</summary>
    public StorageWarningHandler(PopupManager popupManager, StorageController storageController)
    {
        _popupManager = popupManager;
        _storageController = storageController;
        storageController.SaveFailedEvent += TryShowStorageWarningPopup;
        TryShowStorageWarningPopup();
    }

    public void Release() => _storageController.SaveFailedEvent -= TryShowStorageWarningPopup;

    private void TryShowStorageWarningPopup()
    {
        var warning = _storageController.StorageWarning;
        if (_hasShownPopup || warning == StorageWarning.None || _storageController.IsSaved)
            return;
        _hasShownPopup = true;
        var (title, body) = warning == StorageWarning.DiskFull
            ? (Localization.Key("disk_full_title"), Localization.Key("storage.disk_full_warning"))
            : (Localization.Key("disk_warning_title"), Localization.Format(
                Localization.Key("storage.cannot_save_warning"),
                Localization.Literal(QVBGameConstants.PlatformSpecificSupportEmailAddress)));
        _popupManager.RequestSinglePopup(
            new GenericPopupRequest("storage_warning")
                .SetHeaderStyle(PopupHeaderStyleType.Square_Red).SetTexts(title, body).SetLeftButton(Localization.Key("ok")));
    }

    /// <summary>
    /// Tells the player that an older save was loaded. Call this after all managers have been created, because some of them close open
    /// popups.
    /// </summary>
    public void ShowDamageNotice()
    {
        if (_storageController.DamageNotice is not { } notice)
            return;
        var body = notice.TownFrom is { } time
            ? Localization.Format(Localization.Key("storage.older_town"), Localization.LongDateTime(time.ToLocalTime()))
            : Localization.Format(
                Localization.Key("storage.no_town_left"), Localization.Literal(QVBGameConstants.PlatformSpecificSupportEmailAddress));
        _popupManager.RequestSinglePopup(new GenericPopupRequest("storage_damaged")
            .SetTexts(Localization.Key("storage.damaged_title"), body)
            .SetIcon(Resources.Pictures["icon-warning"])
            .SetDismissable(PopupDismissableType.None)
            .SetLeftOkButton(_storageController.OnDamageNoticeRead));
    }
}
