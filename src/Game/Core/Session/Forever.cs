using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>What outlives single games.</summary>
public sealed class Forever
{
    private const string RequestableAssetsKey = "RequestableAssets";

    private readonly StorageDictionary _storage;

    public Forever(StorageDictionary storage)
    {
        _storage = storage;
        RequestableAssets = new RequestableAssets(storage.GetStorageDict(RequestableAssetsKey), ForeverRoutineRunner);
    }

    /// <summary>Runs what must go on while games are replaced.</summary>
    public RoutineRunner ForeverRoutineRunner { get; } = new("ForeverRoutineRunner");

    public RequestableAssets RequestableAssets { get; }

    public void Serialize() => _storage.Set(RequestableAssetsKey, RequestableAssets);

    public void Release() => ForeverRoutineRunner.Release();
}
