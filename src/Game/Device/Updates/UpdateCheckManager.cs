using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Tells the player once of every newer version. The server knows which one is the newest.</summary>
/// <param name="page">Where it can be had; without one there is nothing to tell.</param>
public sealed class UpdateCheckManager(StorageDictionary storage, WebService webService, PopupManager popupManager, string page)
    : IGameFeature<UpdateCheckManager>
{
    private const string LastVersionCodeKey = "LastVersionCode", NewestBuildKey = "newest_build";

    private int _newest = QVBGameConstants.BuildNumber;
    private int _lastTold = storage.Get(LastVersionCodeKey, -1);

    public static string StorageKey => "UpdateCheckManager";

    public static UpdateCheckManager Create(StorageDictionary node, Core.Game game) =>
        new(node, game.GameServer.WebService, game.PopupManager, QVBGameConstants.UpdateUrl);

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
        if (_newest <= Math.Max(_lastTold, QVBGameConstants.BuildNumber))
            return;
        _lastTold = _newest;
        popupManager.RequestSinglePopup(UpdateNotice.CreateRequest(page));
    }
}
