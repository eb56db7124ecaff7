using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>
/// Provides texts and pictures that aren't part of the installed game, such as those of an event. Packs are requested for a period of time.
/// They are downloaded in the player's language a few days before it begins, stored on disk, and kept in memory during that period. Without
/// a content server, only packs that are already on disk are available.
/// </summary>
public sealed class RequestableAssets : IStorable
{
    private const int CDNVersion = 4;
    private const string CDNVersionKey = "CDNVersion";
    private const string AssetRequestsKey = "AssetRequests";

    internal static readonly DebugUtility Debug = new(nameof(RequestableAssets));

    private readonly StorageDictionary _storage;
    private readonly PackFolder _packs = new(Path.Combine(Application.Current.DataFolder, "DownloadedAssets"));
    private readonly List<RequestableAsset> _assets = [];

    public RequestableAssets(StorageDictionary storage, RoutineRunner routineRunner)
        : this(storage, routineRunner, () => ServerAddresses.Current.Content)
    {
    }

    /// <param name="getServer">Called when a pack is needed. Returns the address of the content server, or an empty text if there is none.</param>
    internal RequestableAssets(StorageDictionary storage, RoutineRunner routineRunner, Func<string> getServer)
    {
        _storage = storage;
        if (storage.Get(CDNVersionKey, 0) == CDNVersion)
            _assets.AddRange(storage.GetModels(AssetRequestsKey, node => new RequestableAsset(node, node.Get("Key", "unknown"), _packs)));
        _assets.RemoveAll(asset => asset.AvailableToDate < AntiCheatDateTime.UtcNow);
        _packs.DeleteAllBut([.. _assets.Select(asset => asset.Key)]);
        routineRunner.BeginRoutine(KeepUpToDate());
        routineRunner.BeginRoutine(new AssetDownloader(getServer, $"requestableassets/korv2/v{CDNVersion}", _assets, _packs).Run());
    }

    /// <param name="callback">Called whenever the pack has been loaded; at once if it is already in memory.</param>
    public AssetRequest RequestAsset(string key, DateTime fromDate, DateTime toDate, Action<LoadedAsset>? callback = null)
    {
        var asset = _assets.Find(asset => asset.Key == key);
        if (asset == null)
            _assets.Add(asset = new RequestableAsset(new StorageDictionary(), key, _packs));
        var request = new AssetRequest(asset, fromDate, toDate);
        request.AssetLoadedEvent += callback;
        asset.AddRequest(request);
        if (asset.LoadedAsset != null)
            request.Deliver(asset.LoadedAsset);
        return request;
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(CDNVersionKey, CDNVersion);
        _storage.Set(AssetRequestsKey, _assets);
        return _storage;
    }

    private IEnumerator KeepUpToDate()
    {
        while (true)
        {
            for (var index = 0; index < _assets.Count; index++)
            {
                if (_assets[index].Update() is { } loading)
                    yield return loading;
            }
            yield return null;
        }
    }
}
