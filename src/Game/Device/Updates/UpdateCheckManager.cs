using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Tells the player once of every newer version. The server knows which one is the newest.</summary>
/// <param name="page">Where it can be had; without one there is nothing to tell.</param>
public sealed class UpdateCheckManager(StorageDictionary storage, Core.Game game, string page) : IGameFeature<UpdateCheckManager>
{
    private const string LastVersionCodeKey = "LastVersionCode", NewestBuildKey = "newest_build";

    private int _newest = QVBGameConstants.BuildNumber;
    private int _lastTold = storage.Get(LastVersionCodeKey, -1);

    public static string StorageKey => "UpdateCheckManager";

    private bool IsNews => _newest > Math.Max(_lastTold, QVBGameConstants.BuildNumber);

    public static UpdateCheckManager Create(StorageDictionary node, Core.Game game) =>
        new(node, game, QVBGameConstants.UpdateUrl);

    public void OnGameStarted()
    {
        if (page == "")
            return;
        game.GameServer.WebService.PullRequestCompletedEvent += Check;
        Check(game.GameServer.WebService.Properties);
    }

    public void Release() => game.GameServer.WebService.PullRequestCompletedEvent -= Check;

    public StorageDictionary Serialize()
    {
        storage.Set(LastVersionCodeKey, _lastTold);
        return storage;
    }

    private void Check(IReadOnlyDictionary<string, string> reply)
    {
        if (int.TryParse(reply.GetValueOrDefault(NewestBuildKey), CultureInfo.InvariantCulture, out var newest))
            _newest = Math.Max(_newest, newest);

        // Then it is told anyway.
        if (UpdateNotice.IsAnnounced(reply))
            _lastTold = _newest;
        if (IsNews)
            game.Get<Interruptions>().Await(TryTell);
    }

    private bool TryTell()
    {
        if (!IsNews)
            return false;
        _lastTold = _newest;
        game.PopupManager.RequestSinglePopup(UpdateNotice.CreateRequest(page));
        return true;
    }
}
