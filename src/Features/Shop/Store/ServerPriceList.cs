using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Requests the server's list of store products once a day.</summary>
internal sealed class ServerPriceList : IGameFeature<ServerPriceList>
{
    private readonly StorageDictionary _storage;
    private readonly Game _game;

    private ServerPriceList(StorageDictionary storage, Game game) => (_storage, _game) = (storage, game);

    public static string StorageKey => "ServerPriceList";

    public static ServerPriceList Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted() => _game.GameServer.WebService.PullRequestCompletedEvent += OnPulled;

    public void Release() => _game.GameServer.WebService.PullRequestCompletedEvent -= OnPulled;

    public StorageDictionary Serialize() => _storage;

    /// <summary>Requests the list, unless that was done less than a day ago.</summary>
    /// <param name="forceReload">Whether to request it in any case.</param>
    public IEnumerator UpdatePricePoints(bool forceReload)
    {
        if (!forceReload && !_game.Get<IAPStore>().Catalog.AreCachedPricePointsOutDated)
            yield break;
        using var request = _game.GameServer.WebService.PricePoints();
        request.Timeout = TimeSpan.FromSeconds(5);
        yield return request.Send();

        // Most servers have no list.
        if (request.ResponseCode == 404)
            _game.Get<IAPStore>().UpdatePricePoints(null);
        else if (request.Result is not WebResult.Success)
            Log.Warning($"Error downloading pricepoints. Error:\n{request.Error}\nResponse:\n{request.Text}");
        else
            _game.Get<IAPStore>().UpdatePricePoints(request.Text);
    }

    private void OnPulled(IReadOnlyDictionary<string, string> lines) => _game.GameRoutineRunner.BeginRoutine(UpdatePricePoints(forceReload: false));
}
