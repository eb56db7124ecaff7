using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>One of the three announcements of an event: its asset pack, and whether the player has seen it.</summary>
/// <param name="retry">Called when the asset pack has been loaded.</param>
internal sealed class EventAnnouncement(
    LiveOpsEventDependencies dependencies, StorageDictionary storage, string assetKey, string hasBeenShownKey, Action retry)
{
    private const double MaxLoadingSeconds = 60;

    private PopupRequest? _popupRequest;
    private double? _waitingSince;

    public delegate bool TryGetPopupRequest(Action closeCallback, out PopupRequest? request);

    public string StoredKey { get; } = storage.Get(assetKey, "");

    public bool HasBeenShown { get; private set; } = storage.Get(hasBeenShownKey, false);

    /// <summary>The request for the asset pack; null if the event doesn't have this announcement.</summary>
    public AssetRequest? AssetRequest { get; private set; }

    public string? Key => AssetRequest?.Key;

    /// <summary>Whether the popup should have opened a while ago, but its asset pack hasn't arrived.</summary>
    public bool IsAssetMissing => Application.Current.Clock.RealTime - _waitingSince > MaxLoadingSeconds;

    /// <summary>Requests the asset pack for a period. Another key replaces the current request; the same key only changes its period.</summary>
    public void RequestAsset(string? key, DateTime fromDate, DateTime toDate)
    {
        AssetRequest?.ChangeDates(fromDate, toDate);
        if ((key ?? "") == (Key ?? ""))
            return;
        AssetRequest?.Release();
        AssetRequest = string.IsNullOrEmpty(key) ? null : dependencies.RequestableAssets.RequestAsset(key, fromDate, toDate, _ => retry());
    }

    /// <summary>Opens the popup, unless the player has seen it.</summary>
    public void TryShow(TryGetPopupRequest getPopupRequest, Action? onShown = null)
    {
        if (!HasBeenShown)
            Show(getPopupRequest, onShown);
    }

    /// <summary>Opens the popup, even if the player has seen it before. If the event has none, it counts as closed at once.</summary>
    /// <returns>Whether it opens.</returns>
    public bool Show(TryGetPopupRequest getPopupRequest, Action? onShown, Action? closeCallback = null)
    {
        if (_popupRequest is { } current && dependencies.PopupManager.IsPopupRequested(current))
        {
            if (current.IsValid)
                return false;

            // Its pictures no longer exist, because the asset pack was loaded again, in another language or after an update of the game.
            _popupRequest = null;
            dependencies.PopupManager.RemovePopupRequest(current, instant: true);
        }
        PopupRequest? request = null;
        var hasPopup = getPopupRequest(OnPopupClosed, out request);
        _popupRequest = request;
        _waitingSince = hasPopup && request == null ? _waitingSince ?? Application.Current.Clock.RealTime : null;
        if (request is { IsValid: true })
        {
            dependencies.PopupManager.RequestSinglePopup(request);
            return true;
        }
        if (!hasPopup || request != null)
            OnPopupClosed();
        return false;

        void OnPopupClosed()
        {
            // A popup that was replaced doesn't count as closed.
            if (_popupRequest != request)
                return;
            OnClosed(onShown);
            closeCallback?.Invoke();
        }
    }

    public void Release()
    {
        AssetRequest?.Release();
        if (_popupRequest is { } request)
            dependencies.PopupManager.RemovePopupRequest(request, instant: true);
    }

    public void Serialize(StorageDictionary node)
    {
        node.SetOrRemove(assetKey, Key);
        node.Set(hasBeenShownKey, HasBeenShown);
    }

    private void OnClosed(Action? onShown)
    {
        _popupRequest = null;
        if (HasBeenShown)
            return;
        HasBeenShown = true;
        onShown?.Invoke();
    }
}
