/*
 * Describes a timed sale in which one building pack comes sooner, and loads the pictures for it.
 * An event comes from server JSON through FromJson or from storage; either way its property lines
 * are parsed and its content asset requested, and IsValid tells whether both worked. The pictures
 * arrive later, when OnContentDownloaded fills Assets and raises AssetsLoadedEvent. Serialize
 * writes the two values that the storage constructor reads back.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <param name="BuildingPackType">The pack that comes sooner.</param>
public sealed record BuildingPackSaleEventProperties(BuildingPackType BuildingPackType)
{
    /// <summary>
    /// The type sits one level down, in the dictionary "buildingPack", not at the root.
    /// </summary>
    public static BuildingPackSaleEventProperties Parse(IPropertyDictionaryRoot root) =>
        new(root.GetPropertyDictionary("buildingPack").GetProperty<BuildingPackType>("buildingPackType"));
}

/// <summary>
/// Problems gather in the reader while the properties are initialised, so its Error has to be
/// checked after construction and before the object is used.
/// </summary>
public sealed class BuildingPackSaleEventAssets(EventAssetReader reader)
{
    public Sprite HUDButton { get; } = reader.Image("HUDButton");

    public Sprite SaleBanner { get; } = reader.Image("SaleBanner");

    /// <summary>Shown in the shop instead of the pack's own picture.</summary>
    public Sprite? OptionalShopItem { get; } = reader.OptionalImage("OptionalShopItem");

    /// <summary>Shown on the tab of the packs.</summary>
    public Sprite? OptionalShopTab { get; } = reader.OptionalImage("OptionalShopTab");
}

/// <summary>A pack of buildings comes sooner than usual. Sales of several packs may overlap.</summary>
public sealed class BuildingPackSaleLiveOpsEvent : LiveOpsEvent, IServerEvent
{
    /// <summary>
    /// Both keys are written into saves, so renaming one would cut the storage constructor off from
    /// what existing saves hold.
    /// </summary>
    private const string ContentRequestableAssetKeyKey = "ContentRequestableAssetKey";
    private const string EventPropertiesKey = "EventProperties";

    /// <summary>
    /// The raw lines are kept beside the parsed Properties because saving and comparing work on the
    /// lines.
    /// </summary>
    private readonly LiveOpsEventProperties _eventProperties;
    private readonly AssetRequest? _contentAssetRequest;

    public BuildingPackSaleLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, storage.GetList<string>(EventPropertiesKey));
        Properties = _eventProperties.TryParseToProperties(BuildingPackSaleEventProperties.Parse);
        // Serialize removes the key when there was no request, and a save without it asks for
        // "Unknown" here.
        _contentAssetRequest = RequestContent(storage.Get(ContentRequestableAssetKeyKey, "Unknown"));
    }

    private BuildingPackSaleLiveOpsEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, string contentAssetKey, IReadOnlyList<string> eventProperties)
        : base(settings, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, eventProperties);
        Properties = _eventProperties.TryParseToProperties(BuildingPackSaleEventProperties.Parse);
        _contentAssetRequest = RequestContent(contentAssetKey);
    }

    /// <summary>Its pictures have come, or have come in another language.</summary>
    public event Action? AssetsLoadedEvent;

    public static LiveOpsEventType Type => LiveOpsEventType.BuildingPackSale;

    public static string ServerName => "BuildingPackSaleEvent";

    /// <summary>Absent when the event's lines can't be used.</summary>
    public BuildingPackSaleEventProperties? Properties { get; }

    /// <summary>Without them the sale can't be seen, so the pack stays as it is.</summary>
    public BuildingPackSaleEventAssets? Assets { get; private set; }

    /// <summary>
    /// Assets has no say here, so an event can be valid before its pictures have come.
    /// LiveOpsEventQuery passes over an event that is invalid when it is added.
    /// </summary>
    public override bool IsValid => _contentAssetRequest != null && Properties != null;

    /// <summary>
    /// Null when either entry is missing. Lines that are there but can't be parsed still give an
    /// event, one without Properties and so not valid.
    /// </summary>
    public static LiveOpsEvent? FromJson(
        MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue<string>("content_asset_key", out var key) && json.TryGetList("properties", out IReadOnlyList<string>? lines)
            ? new BuildingPackSaleLiveOpsEvent(settings, dependencies, key, lines)
            : null;

    /// <summary>
    /// Compares the asset key and the raw lines, not the parsed result. Two events that both lack a
    /// request count as equal in their key.
    /// </summary>
    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is BuildingPackSaleLiveOpsEvent sale
        && sale._contentAssetRequest?.Key == _contentAssetRequest?.Key
        && sale._eventProperties.HasSameLines(_eventProperties);

    public override void Release()
    {
        _contentAssetRequest?.Release();
        base.Release();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetOrRemove(ContentRequestableAssetKeyKey, _contentAssetRequest?.Key);
        storage.Set(EventPropertiesKey, _eventProperties.EventPropertyLines);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback)
        {
            EndTime = EndDateTime,
            Way = game => game.Get<BuildingPackManager>().TryShowSaleBuildingPacksPopup(),
        };

    /// <summary>
    /// The result may be null, which makes the event invalid.
    /// </summary>
    private AssetRequest? RequestContent(string key) =>
        CreateRequestableAsset(key, GetRequestableAssetEndExpirationDate(), OnContentDownloaded);

    /// <summary>
    /// Can run again when the pictures come in another language. Each success replaces Assets; a
    /// failure is logged, leaves the earlier Assets in place and raises nothing.
    /// </summary>
    private void OnContentDownloaded(LoadedAsset loadedAsset)
    {
        var reader = new EventAssetReader(loadedAsset);
        var assets = new BuildingPackSaleEventAssets(reader);
        if (reader.Error == null)
        {
            // Set before the event is raised, so that listeners already find the new pictures.
            Assets = assets;
            AssetsLoadedEvent?.Invoke();
        }
        else
        {
            LiveOpsEventErrorLogger.LogError(LiveOpsEventType, Id, $"Failed to parse {nameof(BuildingPackSaleEventAssets)}: {reader.Error}");
        }
    }
}
