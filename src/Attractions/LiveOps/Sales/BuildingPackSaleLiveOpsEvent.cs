using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <param name="BuildingPackType">The pack that comes sooner.</param>
public sealed record BuildingPackSaleEventProperties(BuildingPackType BuildingPackType)
{
    public static BuildingPackSaleEventProperties Parse(IPropertyDictionaryRoot root) =>
        new(root.GetPropertyDictionary("buildingPack").GetProperty<BuildingPackType>("buildingPackType"));
}

/// <param name="OptionalShopItem">Shown in the shop instead of the pack's own picture.</param>
/// <param name="OptionalShopTab">Shown on the tab of the packs.</param>
public sealed record BuildingPackSaleEventAssets(Sprite HUDButton, Sprite SaleBanner, Sprite? OptionalShopItem, Sprite? OptionalShopTab)
{
    public static bool TryLoadFromLoadedAsset(
        LoadedAsset loadedAsset, [NotNullWhen(true)] out BuildingPackSaleEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        var reader = new EventAssetReader(loadedAsset);
        return reader.TryFinish(
            new BuildingPackSaleEventAssets(
                reader.Image("HUDButton"), reader.Image("SaleBanner"), reader.OptionalImage("OptionalShopItem"), reader.OptionalImage("OptionalShopTab")),
            out assets,
            out error);
    }
}

/// <summary>A pack of buildings comes sooner than usual. Sales of several packs may overlap.</summary>
public sealed class BuildingPackSaleLiveOpsEvent : LiveOpsEvent, IServerEvent
{
    private const string ContentRequestableAssetKeyKey = "ContentRequestableAssetKey";
    private const string EventPropertiesKey = "EventProperties";

    private readonly LiveOpsEventProperties _eventProperties;
    private readonly AssetRequest? _contentAssetRequest;

    public BuildingPackSaleLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, storage.GetList<string>(EventPropertiesKey));
        Properties = _eventProperties.TryParseToProperties(BuildingPackSaleEventProperties.Parse);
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

    public override bool IsValid => _contentAssetRequest != null && Properties != null;

    public static LiveOpsEvent? FromJson(
        MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue<string>("content_asset_key", out var key) && json.TryGetList("properties", out IReadOnlyList<string>? lines)
            ? new BuildingPackSaleLiveOpsEvent(settings, dependencies, key, lines)
            : null;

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

    private AssetRequest? RequestContent(string key) =>
        CreateRequestableAsset(key, GetRequestableAssetEndExpirationDate(), OnContentDownloaded);

    private void OnContentDownloaded(LoadedAsset loadedAsset)
    {
        if (BuildingPackSaleEventAssets.TryLoadFromLoadedAsset(loadedAsset, out var assets, out var error))
        {
            Assets = assets;
            AssetsLoadedEvent?.Invoke();
        }
        else
        {
            LiveOpsEventErrorLogger.LogError(LiveOpsEventType, Id, $"Failed to parse {nameof(BuildingPackSaleEventAssets)}: {error}");
        }
    }
}
