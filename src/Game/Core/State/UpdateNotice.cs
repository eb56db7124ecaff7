using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Tells the player that there is a newer version: once in every version of the game, then every two days at most.</summary>
public sealed class UpdateNotice(StorageDictionary storage, PopupManager popupManager)
{
    private const string VersionKey = "shownUpdatePopupVersion";
    private const string TimestampKey = "shownUpdatePopupTimestamp";
    private const double SecondsBetweenNotices = 48 * 60 * 60;

    private string _shownVersion = storage.Get(VersionKey, "");
    private double _shownTime = storage.Get(TimestampKey, 0.0);

    /// <param name="page">Where it can be had.</param>
    public static GenericPopupRequest CreateRequest(string page) => new GenericPopupRequest("update_available")
        .SetTexts(Localization.Key("update_available"), Localization.Key("update_older_version"))
        .SetLeftButton(Localization.Key("update_go"), () => Application.Current.Desktop.Open(page));

    public void Show()
    {
        var version = $"{QVBGameVersion.GetCurrentVersion()}";
        if (_shownVersion == version && Timing.UtcNow - _shownTime < SecondsBetweenNotices)
            return;
        _shownVersion = version;
        _shownTime = Timing.UtcNow;
        popupManager.RequestSinglePopup(CreateRequest(QVBGameConstants.UpdateUrl));
    }

    public void Serialize()
    {
        storage.Set(VersionKey, _shownVersion);
        storage.Set(TimestampKey, _shownTime);
    }
}
