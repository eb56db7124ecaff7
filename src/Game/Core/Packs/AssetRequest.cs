namespace Harborside.Game.Core;

/// <summary>Somebody's wish to have a pack from one day to another. Whoever made it releases it.</summary>
public sealed class AssetRequest
{
    private readonly RequestableAsset _asset;

    internal AssetRequest(RequestableAsset asset, DateTime fromDate, DateTime toDate)
    {
        _asset = asset;
        FromDate = fromDate;
        ToDate = toDate;
    }

    /// <summary>Also raised when the pack comes in another language. The one before is gone then.</summary>
    public event Action<LoadedAsset>? AssetLoadedEvent;

    public string Key => _asset.Key;

    public bool HasLoadedAsset => _asset.LoadedAsset != null;

    public LoadedAsset? LoadedAsset => _asset.LoadedAsset;

    internal DateTime FromDate { get; }

    internal DateTime ToDate { get; }

    public void Release()
    {
        AssetLoadedEvent = null;
        _asset.RemoveRequest(this);
    }

    // One that can't use its pack must not keep all others from theirs.
    internal void Deliver(LoadedAsset asset)
    {
        try
        {
            AssetLoadedEvent?.Invoke(asset);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
