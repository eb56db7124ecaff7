namespace Harborside.Game.Core;

/// <summary>A request for a pack from one date to another. Release it when the pack is no longer needed.</summary>
public sealed class AssetRequest
{
    private readonly RequestableAsset _asset;

    internal AssetRequest(RequestableAsset asset, DateTime fromDate, DateTime toDate)
    {
        _asset = asset;
        FromDate = fromDate;
        ToDate = toDate;
    }

    /// <summary>
    /// Raised when the pack has been loaded, also when it is loaded again in another language. The previous <see cref="LoadedAsset"/> is
    /// invalid then.
    /// </summary>
    public event Action<LoadedAsset>? AssetLoadedEvent;

    public string Key => _asset.Key;

    public bool HasLoadedAsset => _asset.LoadedAsset != null;

    public LoadedAsset? LoadedAsset => _asset.LoadedAsset;

    internal DateTime FromDate { get; private set; }

    internal DateTime ToDate { get; private set; }

    /// <summary>Changes the period in which the pack is needed, for example because an event lasts longer.</summary>
    public void ChangeDates(DateTime fromDate, DateTime toDate)
    {
        (FromDate, ToDate) = (fromDate, toDate);
        _asset.UpdateDates();
    }

    public void Release()
    {
        AssetLoadedEvent = null;
        _asset.RemoveRequest(this);
    }

    // Catches exceptions, so that a request that can't use its pack doesn't keep others from receiving theirs.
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
