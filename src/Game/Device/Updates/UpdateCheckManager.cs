using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Tells the player once about each newer version. The server says which build is the newest.</summary>
/// <param name="page">Where the new version is available. If it is empty, there is no check.</param>
public sealed class UpdateCheckManager(StorageDictionary storage, Game game, string page) : IGameFeature<UpdateCheckManager>
{
    private const string LastVersionCodeKey = "LastVersionCode", NewestBuildKey = "newest_build";

    private int _newest = QVBGameConstants.BuildNumber;
    private int _lastAnnounced = storage.Get(LastVersionCodeKey, -1);

    public static string StorageKey => "UpdateCheckManager";

    private bool HasNewVersion => _newest > Math.Max(_lastAnnounced, QVBGameConstants.BuildNumber);

    public static UpdateCheckManager Create(StorageDictionary node, Game game) =>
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
        storage.Set(LastVersionCodeKey, _lastAnnounced);
        return storage;
    }

    private void Check(IReadOnlyDictionary<string, string> reply)
    {
        if (int.TryParse(reply.GetValueOrDefault(NewestBuildKey), CultureInfo.InvariantCulture, out var newest))
            _newest = Math.Max(_newest, newest);

        // UpdateNotice already announces this build.
        if (UpdateNotice.IsAnnounced(reply))
            _lastAnnounced = _newest;
        if (!HasNewVersion)
            return;
        _lastAnnounced = _newest;
        game.PopupManager.RequestSinglePopup(UpdateNotice.CreateRequest(page));
    }
}
