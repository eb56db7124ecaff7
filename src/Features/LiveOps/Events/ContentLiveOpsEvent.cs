using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>What a server sends with an event.</summary>
/// <param name="AssetKey">Its pack.</param>
/// <param name="PropertyLines">Its game data.</param>
public sealed record EventContent(string AssetKey, IReadOnlyList<string> PropertyLines)
{
    /// <summary>Null when one of the two is missing.</summary>
    public static EventContent? Read(MiniJsonDictionary json) =>
        json.TryGetValue<string>("content_asset_key", out var key) && json.TryGetList("properties", out IReadOnlyList<string>? lines)
            ? new EventContent(key, lines)
            : null;
}

/// <summary>An event that brings game data and a pack of its own. A subclass says how both are read.</summary>
public abstract class ContentLiveOpsEvent<TProperties, TAssets> : LiveOpsEvent
    where TProperties : class
    where TAssets : class
{
    private const string ContentRequestableAssetKeyKey = "ContentRequestableAssetKey";
    private const string EventPropertiesKey = "EventProperties";

    private readonly LiveOpsEventProperties _eventProperties;
    private AssetRequest? _contentAssetRequest;

    protected ContentLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, content.PropertyLines);
        Properties = _eventProperties.TryParseToProperties(ParseProperties);
        RequestContent(content.AssetKey);
    }

    protected ContentLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, storage.GetList<string>(EventPropertiesKey));
        Properties = _eventProperties.TryParseToProperties(ParseProperties);
        RequestContent(storage.Get(ContentRequestableAssetKeyKey, "Unknown"));
    }

    /// <summary>The pack has come, or has come in another language.</summary>
    public event Action? AssetsLoadedEvent;

    /// <summary>Absent when the event's lines can't be used.</summary>
    public TProperties? Properties { get; }

    public TAssets? Assets { get; private set; }

    public string? ContentAssetKey => _contentAssetRequest?.Key;

    public override bool IsValid => base.IsValid && _contentAssetRequest != null && Properties != null;

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is ContentLiveOpsEvent<TProperties, TAssets> same
        && same.ContentAssetKey == ContentAssetKey
        && same._eventProperties.HasSameLines(_eventProperties);

    public override void Release()
    {
        _contentAssetRequest?.Release();
        base.Release();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetOrRemove(ContentRequestableAssetKeyKey, ContentAssetKey);
        storage.Set(EventPropertiesKey, _eventProperties.EventPropertyLines);
        return storage;
    }

    /// <summary>Throws when something is missing. Called while the event is made, so it may only use what it is given.</summary>
    protected abstract TProperties ParseProperties(IPropertyDictionaryRoot root);

    /// <summary>Called while the event is made, if its pack is there already.</summary>
    protected abstract TAssets ReadAssets(EventAssetReader reader);

    protected override void UpdateEventConfig(LiveOpsEvent other)
    {
        base.UpdateEventConfig(other);
        if (other is not ContentLiveOpsEvent<TProperties, TAssets> { ContentAssetKey: var key } || key == ContentAssetKey)
            return;
        _contentAssetRequest?.Release();
        RequestContent(key);
    }

    private void RequestContent(string? key) =>
        _contentAssetRequest = CreateRequestableAsset(key, GetRequestableAssetEndExpirationDate(), OnContentDownloaded);

    private void OnContentDownloaded(LoadedAsset loadedAsset)
    {
        var reader = new EventAssetReader(loadedAsset);
        var assets = ReadAssets(reader);
        if (reader.Error == null)
        {
            Assets = assets;
            AssetsLoadedEvent?.Invoke();
            Announce();
        }
        else
        {
            LiveOpsEventErrorLogger.LogError(LiveOpsEventType, Id, $"Failed to parse {typeof(TAssets).Name}: {reader.Error}");
        }
    }
}
