using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The content that a server sends with an event.</summary>
/// <param name="AssetKey">Key of the asset pack with pictures and texts.</param>
/// <param name="PropertyLines">Lines of game data.</param>
public sealed record EventContent(string AssetKey, IReadOnlyList<string> PropertyLines)
{
    /// <summary>Reads the content from JSON. Returns null if the key or the lines are missing.</summary>
    public static EventContent? Read(MiniJsonDictionary json) =>
        json.TryGetValue<string>("content_asset_key", out var key) && json.TryGetList("properties", out IReadOnlyList<string>? lines)
            ? new EventContent(key, lines)
            : null;
}

/// <summary>An event that has game data and an asset pack of its own. Subclasses read both.</summary>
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

    /// <summary>Raised when the asset pack has been loaded, and again when it has been loaded in another language.</summary>
    public event Action? AssetsLoadedEvent;

    /// <summary>The game data of the event; null if it is invalid.</summary>
    public TProperties? Properties { get; }

    public TAssets? Assets { get; private set; }

    public bool AreAssetsLoaded => Assets != null;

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

    /// <summary>
    /// Reads the game data, and throws if something is missing. Called by the constructor, so it must not use fields of the subclass.
    /// </summary>
    protected abstract TProperties ParseProperties(IPropertyDictionaryRoot root);

    /// <summary>Reads the asset pack. May be called by the constructor, so it must not use fields of the subclass.</summary>
    protected abstract TAssets ReadAssets(EventAssetReader reader);

    protected override void UpdateEventConfig(LiveOpsEvent other)
    {
        base.UpdateEventConfig(other);
        _contentAssetRequest?.ChangeDates(PreStartDateTime, GetRequestableAssetEndExpirationDate());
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
