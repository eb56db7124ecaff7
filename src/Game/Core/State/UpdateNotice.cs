using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// Tells the player that a newer version is available: once in each version of the game, and then at most every two days.
/// </summary>
public sealed class UpdateNotice(StorageDictionary storage, PopupManager popupManager)
{
    private const string VersionKey = "shownUpdatePopupVersion";
    private const string TimestampKey = "shownUpdatePopupTimestamp";
    private const double SecondsBetweenNotices = 48 * 60 * 60;

    private string _shownVersion = storage.Get(VersionKey, "");
    private double _shownTime = Math.Min(storage.Get(TimestampKey, 0.0), Timing.UtcNow);

    /// <summary>Whether the server's response says that this version is outdated.</summary>
    public static bool IsAnnounced(IReadOnlyDictionary<string, string> reply) =>
        bool.TryParse(reply.GetValueOrDefault("update_available"), out var isOutdated) && isOutdated;

    /// <param name="page">The address of the new version. If it is empty, the popup has no link.</param>
    public static GenericPopupRequest CreateRequest(string page)
    {
        var request = new GenericPopupRequest("update_available")
            .SetTexts(Localization.Key("update_available"), Localization.Key("update_older_version"));
        return page == ""
            ? request.SetLeftOkButton()
            : request.SetLeftButton(Localization.Key("update_go"), () => Application.Current.Desktop.Open(page));
    }

    /// <summary>Opens the popup if it is due.</summary>
    /// <param name="force">Whether to open it in any case.</param>
    public void Show(bool force)
    {
        var version = $"{QVBGameVersion.GetCurrentVersion()}";
        if (!force && _shownVersion == version && Timing.UtcNow - _shownTime < SecondsBetweenNotices)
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
