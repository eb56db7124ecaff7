using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Tells the player once of every newer version, when it is quiet. The server knows which one is the newest.</summary>
/// <param name="page">Where it can be had; without one there is nothing to tell.</param>
public sealed class UpdateCheckManager(StorageDictionary storage, WebService webService, QuietMoments moments, PopupManager popupManager, string page)
    : IGameFeature<UpdateCheckManager>
{
    private const string LastVersionCodeKey = "LastVersionCode", NewestBuildKey = "newest_build";

    private int _newest = QVBGameConstants.BuildNumber;
    private int _lastTold = storage.Get(LastVersionCodeKey, -1);
    private bool _isWaiting;

    public static string StorageKey => "UpdateCheckManager";

    public static UpdateCheckManager Create(StorageDictionary node, Core.Game game) =>
        new(node, game.GameServer.WebService, game.Get<QuietMoments>(), game.PopupManager, QVBGameConstants.UpdateUrl);

    public void OnGameStarted()
    {
        if (page == "")
            return;
        webService.PullRequestCompletedEvent += Check;
        Check(webService.Properties);
    }

    public void Release() => webService.PullRequestCompletedEvent -= Check;

    public StorageDictionary Serialize()
    {
        storage.Set(LastVersionCodeKey, _lastTold);
        return storage;
    }

    private void Check(IReadOnlyDictionary<string, string> reply)
    {
        if (int.TryParse(reply.GetValueOrDefault(NewestBuildKey), CultureInfo.InvariantCulture, out var newest))
            _newest = Math.Max(_newest, newest);
        if (_isWaiting || _newest <= Math.Max(_lastTold, QVBGameConstants.BuildNumber))
            return;
        _isWaiting = true;
        moments.Await(Tell, Occasion.News);
    }

    private void Tell()
    {
        (_isWaiting, _lastTold) = (false, _newest);
        popupManager.RequestSinglePopup(UpdateNotice.CreateRequest(page));
    }
}
